#include "main/screens/PhonebookScreen.h"

#include "common/formatting.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/customers.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/shown.h"
#include "uibase/lists/ListPlace.h"

namespace {

enum Item { Group = 1001, Searched, SearchButton, Total, Pages };
constexpr int pageSize = 11, width = SubScreen::width;

GridForm ListForm() {
    return {.columns = {{.head = "고객명", .rate = 18, .align = ColumnAlign::Left, .value = NameIn(customerrow::name)},
                        {.head = "회사명", .rate = 20, .align = ColumnAlign::Left, .field = customerrow::company},
                        {.head = "직책", .rate = 12, .align = ColumnAlign::Left, .field = customerrow::title},
                        {.head = "그룹", .rate = 14, .field = customerrow::group},
                        {.head = "전화번호", .rate = 18, .value = NumberIn(customerrow::number)},
                        {.head = "다른 번호", .rate = 18, .value = NumberIn(customerrow::secondNumber)}},
            .hiddenItem = [](const TrRow& row) { return row.Text(customerrow::key); },
            .rows = pageSize,
            .bodyLines = BottomLine,
            .frame = TopLine | BottomLine,
            .emptyText = "찾는 고객이 없습니다."};
}

const DialogForm& Form() {
    static const DialogForm form(
        "", width, SubScreen::height,
        {
            {Group, 0, 0, 90, 15, Combo()},
            {Searched, 93, 0, 130, 15,
             TextField().With(EditSetInitailText, "이름 또는 전화번호").With(EditSetLimitText, tr2013::searched.width)},
            {SearchButton, 226, 0, 40, 15, Becomes<CESFlatButton>("검색")},
            {Total, 282, 0, 130, 15,
             Becomes<CCaptionkitMng>().With(LabelSetControlFont, 9, "").With(LabelSetAlign, DT_RIGHT | DT_VCENTER | DT_SINGLELINE)},
            {SubScreen::list, 0, 19, width, 152, Becomes<CGridworkMng>(ListForm())},
            {Pages, 0, 175, width, 15,
             Becomes<CGlidebarMng>().With(SliderSetControlFont, 9, "").With(SliderSetPageCount, pageSize)},
        },
        PageStyle);
    return form;
}

}  // namespace

const MessageTable& PhonebookScreen::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_COMBO_SELECT, Group, &PhonebookScreen::Search)
                                          .On(WM_EDIT_ENTER, Searched, &PhonebookScreen::Search)
                                          .On(WM_BUTTON_CLICK, SearchButton, &PhonebookScreen::Search)
                                          .On(WM_PAGER_SELECT, Pages, &PhonebookScreen::AskForPage);
    return table;
}

PhonebookScreen::PhonebookScreen(CESMainDlg& main) : SubScreen(Form(), main) {}

void PhonebookScreen::FocusFirst() {
    GetDlgItem(Searched)->SetFocus();
}

void PhonebookScreen::OnShown() {
    if (!m_hasSearched) Search();
}

void PhonebookScreen::OnGroupsChanged() {
    CDropselMng& groups = Control<CDropselMng>(Group);
    const CString chosen = groups.GetCurHideData();
    ComboResetContent(groups);
    ComboSettingGroup(1, groups);
    ComboSetCurSel(groups, std::max(0, ComboFindCode(groups, chosen)));
    if (m_hasSearched) AskForPage();
}

void PhonebookScreen::OnCustomerSaved(const TrReply&) {
    if (m_hasSearched) AskForPage();
}

void PhonebookScreen::Search() {
    SliderSetPageCount(Control<CGlidebarMng>(Pages), pageSize);
    AskForPage();
}

void PhonebookScreen::AskForPage() {
    TrRequest request(2013, tr2013::length, m_hWnd);
    request.Text(tr2013::companyId, GetCompanyID()).Text(tr2013::group, Control<CDropselMng>(Group).GetCurHideData());
    request.Text(tr2013::searched, SearchedText(TypedText(Searched)));
    request.Number(tr2013::pageSize, pageSize).Number(tr2013::page, SliderGetCurrentPage(Control<CGlidebarMng>(Pages)));
    Ask(request, [this](const TrReply& reply) { OnCustomers(reply); });
}

void PhonebookScreen::OnCustomers(const TrReply& reply) {
    m_hasSearched = true;
    m_customers.clear();
    const std::vector<TrRow> rows = reply.Rows(tr2013::reply::customers);
    for (const TrRow& row : rows)
        m_customers.push_back(
            {.name = row.Text(customerrow::name),
             .number = row.Text(row.Text(customerrow::number).IsEmpty() ? customerrow::secondNumber : customerrow::number),
             .customerKey = row.Text(customerrow::key)});
    const ListPlace place(List());
    GridworkDeleteAllItem(List());
    List().AddRows(rows);
    place.Restore();
    List().Redraw();
    const int total = reply.Number(tr2013::reply::total);
    SliderSetTotalCount(Control<CGlidebarMng>(Pages), total);
    if (total == 0) SliderSetPageCount(Control<CGlidebarMng>(Pages), pageSize);  // a total of 0 has reset it
    PutText(Total, CString::Formatted("%d명", total));
}
