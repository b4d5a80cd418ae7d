#include "phonedlg/messaging/CESFindCustomerDlg.h"

#include "common/formatting.h"
#include "common/RowAt.h"
#include "common/settings.h"
#include "phonedlg/messaging/beside.h"
#include "transactions/customers.h"
#include "transactions/messages.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/shown.h"
#include "uibase/messagebox/messages.h"

#include <array>
#include <cstdlib>

namespace {

enum Item {
    Group = 4051,
    Searched = 4008,
    SearchButton = 4053,
    Customers = 4050,
    Pages = 4055,
    Stays = 4052,
    Progress = 4056,
    AddButton = 4048,
    AddAllButton = 4054
};
constexpr int pageSize = 15, tickColumn = 0;
constexpr const char *section = "USERINFO", *staysKey = "USE_STAY";

GridForm ListForm() {
    return {.columns = {{.rate = 6,
                         .kind = ColumnKind::Check,
                         .value = [](const TrRow&) { return GridValue::Check(false); },
                         .ticksAll = true},
                        {.head = "그룹명", .rate = 30, .align = ColumnAlign::Left, .field = customerrow::group},
                        {.head = "고객명", .rate = 32, .align = ColumnAlign::Left, .value = NameIn(customerrow::name)},
                        {.head = "전화번호", .rate = 32, .align = ColumnAlign::Left, .value = NumberIn(customerrow::number)}},
            .rows = pageSize,
            .headLines = NoLines,
            .frame = TopLine | BottomLine,
            .headBack = ESGDIGetColor(65),
            .firstText = "검색을 누르면 고객이 나타납니다.",
            .emptyText = "찾은 고객이 없습니다."};
}

const DialogForm& Form() {
    static const DialogForm form(
        "고객 검색", 296, 379,
        {
            {4049, 8, 11, 47, 15, TextLabel("그룹명 :")},
            {Group, 59, 11, 100, 15, Combo()},
            {Searched, 161, 11, 100, 15, TextField()},
            {SearchButton, 264, 11, 16, 15, IconButton("btn_Search", "검색")},
            {Customers, 0, 31, 296, 301, Becomes<CGridworkMng>(ListForm())},
            {Pages, 0, 337, 295, 15, Becomes<CGlidebarMng>().With(SliderSetControlFont, 9, "").With(SliderSetPageCount, pageSize)},
            {Stays, 2, 358, 50, 15, Button(CheckButton, "화면유지")},
            {Progress, 52, 358, 144, 15, RightText("")},
            {AddButton, 198, 358, 44, 15, Becomes<CESFlatButton>("선택추가")},
            {AddAllButton, 246, 358, 44, 15, Becomes<CESFlatButton>("전체추가")},
        });
    return form;
}

MessageRecipient RecipientOf(const TrRow& customer) {
    MessageRecipient recipient{customer.Text(customerrow::name), customer.Text(customerrow::key),
                               customer.Text(customerrow::number)};
    int offset = customerrow::email.offset;
    for (std::size_t i = 0; i < recipient.details.size(); ++i) {
        const int width = tr3023::recipient::details[i].width;
        recipient.details[i] = customer.Text({offset, width});
        offset += width;
    }
    return recipient;
}

// The operator sends messages to mobile phones, and to the company's own short numbers.
bool MayGetMessages(const CString& number) {
    const CString plain = PlainNumber(number), start = plain.Left(3);
    constexpr const char* mobiles[] = {"010", "011", "016", "017", "018", "019"};
    return plain.GetLength() <= 3 || std::ranges::any_of(mobiles, [&](const char* mobile) { return start == mobile; });
}

}  // namespace

const MessageTable& CESFindCustomerDlg::Messages() const {
    using C = CESFindCustomerDlg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_COMBO_SELECT, Group, &C::Search)
                                          .On(WM_EDIT_ENTER, Searched, &C::Search)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                          .On(WM_PAGER_SELECT, Pages, &C::TurnPage)
                                          .On(WM_SERVER_REPLY, 2013, &C::OnPage)
                                          .On(WM_SERVER_REPLY, 2018, &C::OnBlock)
                                          .On(WM_GRID_CELLCLICK, Customers, &C::OnCell)
                                          .On(WM_GRID_DBLCLK, Customers, &C::OnDoubleClick)
                                          .On(WM_BUTTON_CLICK, AddButton, &C::AddTicked)
                                          .On(WM_BUTTON_CLICK, AddAllButton, &C::AddAll)
                                          .On(WM_DESTROY, &C::OnDestroy);
    return table;
}

CESFindCustomerDlg::CESFindCustomerDlg(CWnd* parent, RecipientList* recipients, std::function<void()> onAdded)
    : CESBaseDlgEx(Form(), parent), m_recipients(recipients), m_onAdded(std::move(onAdded)) {}

BOOL CESFindCustomerDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    ComboSettingGroup(1, GetDlgItem(Group));
    ComboSetCurSel(GetDlgItem(Group), 0);
    ButtonSetCurrentState(GetDlgItem(Stays), std::atoi(GetUserInfoDat(section, staysKey)) != 0);
    GetDlgItem(Searched)->SetFocus();
    if (!AsksForOne()) return FALSE;
    for (const Item unused : {Stays, AddAllButton}) GetDlgItem(unused)->ShowWindow(SW_HIDE);
    GridworkSetColumnVisible(GetDlgItem(Customers), tickColumn, 0);
    GridworkSetColumnRate(GetDlgItem(Customers), std::array<unsigned short, 4>{0, 33, 33, 34});
    PlaceBeside(*this, *GetParent());
    Search();
    return FALSE;
}

void CESFindCustomerDlg::OnDestroy() {
    if (!AsksForOne()) SetUserInfoDat(section, staysKey, ButtonGetCurrentState(GetDlgItem(Stays)) ? "1" : "0");
}

void CESFindCustomerDlg::Search() {
    SliderSetPageCount(GetDlgItem(Pages), pageSize);
    AskForPage({Control<CDropselMng>(Group).GetCurHideData().Trim(), SearchedText(TypedText(Searched))});
}

// tr2013, a page, and tr2018, everybody, have these fields in the same places.
TrRequest CESFindCustomerDlg::SearchRequest(int code, int length, const Wanted& wanted) const {
    TrRequest request(code, length, m_hWnd);
    request.Text(tr2013::companyId, m_user.companyId.Text());
    request.Text(tr2013::group, wanted.group).Text(tr2013::searched, wanted.text).Number(tr2013::pageSize, pageSize);
    return request;
}

void CESFindCustomerDlg::AskForPage(const Wanted& wanted) {
    TrRequest request = SearchRequest(2013, tr2013::length, wanted);
    request.Number(tr2013::page, SliderGetCurrentPage(GetDlgItem(Pages)));
    m_search.Ask(request);
}

void CESFindCustomerDlg::OnPage(const TrReply& reply) {
    if (!m_search.Accepts(reply)) return;
    CGridworkMng& list = Control<CGridworkMng>(Customers);
    m_listed = {m_search.Asked().Text(tr2013::group), m_search.Asked().Text(tr2013::searched)};
    const std::vector<TrRow> customers = reply.Rows(tr2013::reply::customers);
    m_found.clear();
    for (const TrRow& customer : customers) m_found.push_back(RecipientOf(customer));
    GridworkDeleteAllItem(list);
    list.AddRows(customers);
    SliderSetTotalCount(GetDlgItem(Pages), reply.Number(tr2013::reply::total));
}

bool CESFindCustomerDlg::IsTicked(int row) const {
    return GridworkGetBodyIsChecked(GetDlgItem(Customers), row, tickColumn) != 0;
}

void CESFindCustomerDlg::OnCell(GridCell cell) {
    if (AsksForOne() || cell.column == tickColumn || !RowAt(m_found, cell.row)) return;
    GridworkSetBodyCheckBox(GetDlgItem(Customers), cell.row, tickColumn, !IsTicked(cell.row), 0);
    GridworkRedrawItems(GetDlgItem(Customers));
}

void CESFindCustomerDlg::OnDoubleClick(GridCell) {
    if (AsksForOne()) Choose();
}

BOOL CESFindCustomerDlg::PreTranslateMessage(MSG* message) {
    const bool isEnter = message->message == WM_KEYDOWN && message->wParam == VK_RETURN;
    if (!isEnter || !AsksForOne() || GetFocus() != GetDlgItem(Customers)) return CESBaseDlgEx::PreTranslateMessage(message);
    Choose();
    return TRUE;
}

void CESFindCustomerDlg::Choose() {
    const MessageRecipient* marked = RowAt(m_found, GridworkGetBodyFocusRow(GetDlgItem(Customers)));
    if (!marked) {
        Tell("선택된 고객이 없습니다.");
        return;
    }
    m_chosen = *marked;
    EndDialog(IDOK);
}

void CESFindCustomerDlg::AddTicked() {
    if (AsksForOne()) return Choose();
    Tally tally;
    for (int row = 0; row < static_cast<int>(m_found.size()); ++row) {
        if (!IsTicked(row)) continue;
        const MessageRecipient& customer = m_found[row];
        tally.Count(MayGetMessages(customer.number) ? m_recipients->Add(customer) : RecipientList::HasNoNumber);
    }
    if (tally.All() == 0) {
        Mention("선택된 전화번호가 없습니다.");
        return;
    }
    Finish(tally);
}

void CESFindCustomerDlg::AddAll() {
    if (m_found.empty()) return Mention("고객을 먼저 검색해 주세요.");
    m_tally = {};
    m_all.Ask(SearchRequest(2018, tr2018::length, m_listed));
}

void CESFindCustomerDlg::OnBlock(const TrReply& reply) {
    if (!m_all.Accepts(reply)) return;
    for (const TrRow& customer : reply.Rows(tr2018::reply::customers)) m_tally.Count(m_recipients->Add(RecipientOf(customer)));
    m_onAdded();  // perhaps nothing more comes
    PutText(Progress, CString::Formatted("고객 리스트 추가중 (%d / %d)", m_tally.All(), SliderGetTotalCount(GetDlgItem(Pages))));
    if (reply.Text(trheader::more) == "1") return m_all.AwaitMore();
    Finish(m_tally);
}

void CESFindCustomerDlg::Finish(const Tally& tally) {
    m_recipients->Redraw();
    m_onAdded();
    PutText(Progress, "");
    const bool stays = ButtonGetCurrentState(GetDlgItem(Stays)) != 0;
    ShowMessage(0, tally.Text(), stays ? m_hWnd : GetParent()->m_hWnd, "", MB_OK);
    if (!stays) ShowWindow(SW_HIDE);
}

void CESFindCustomerDlg::Tally::Count(RecipientList::Added what) {
    switch (what) {
        case RecipientList::IsAdded: ++added; break;
        case RecipientList::IsListed: ++listed; break;
        case RecipientList::HasNoNumber: ++withoutNumber; break;
    }
}

CString CESFindCustomerDlg::Tally::Text() const {
    CString text = CString::Formatted("총 %d건 중 %d건 처리 되었습니다", All(), added);
    if (listed + withoutNumber == 0) return text;
    text += " (에러 : 전화번호 ";
    if (listed) text.AppendFormat("중복 %d건", listed);
    if (withoutNumber) text.AppendFormat("%s미입력 %d건", listed ? ", " : "", withoutNumber);
    return text + ")";
}
