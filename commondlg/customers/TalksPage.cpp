#include "commondlg/customers/TalksPage.h"

#include "common/days.h"
#include "common/keys.h"
#include "common/RowAt.h"
#include "store/options/services.h"
#include "store/users.h"
#include "transactions/counselling.h"
#include "transactions/lines.h"
#include "transactions/merging.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/shown.h"

#include <algorithm>

using namespace tr9306;

namespace {

enum Item { Talks = 4050, Text = 4059, NoRight = 4060 };
enum Column { UserColumn = 5 };
constexpr const char *incoming = "0", *outgoing = "1", *anything = "0";

const DialogForm& Form() {
    static const GridForm talks{
        .columns = {{.head = "상담 일시", .rate = 23, .value = MomentIn(talk::moment)},
                    {.head = "I/O",
                     .rate = 7,
                     .value = [](const TrRow& row) { return GridValue(row.Text(talk::direction) == incoming ? "IN" : "OUT"); }},
                    {.head = "상담구분", .rate = 14, .field = talk::divisionName},
                    {.head = "상담유형", .rate = 14, .field = talk::typeName},
                    {.head = "제목", .rate = 29, .align = ColumnAlign::Left, .field = talk::title},
                    {.head = "상담원", .rate = 13}},
        .rows = 9,
        .bodyLines = BottomLine,
        .frame = TopLine | BottomLine,
        .emptyText = "상담 내역이 없습니다."};
    static const DialogForm form(
        "", 591, 200,
        {{Talks, 0, 2, 403, 196, Becomes<CGridworkMng>(talks)},
         {4135, 409, 0, 182, 200, GroupBox("상담내용")},
         {Text, 416, 12, 168, 181, TextField(FieldPlain, ES_MULTILINE | ES_AUTOVSCROLL).With(EditMultiAutoReturnLine, 0)},
         {NoRight, 0, 92, 591, 15,
          TextLabel("상담관리를 사용할 권한이 없습니다.").With(LabelSetAlign, DT_CENTER | DT_VCENTER | DT_SINGLELINE), true}},
        PageStyle);
    return form;
}

}  // namespace

const MessageTable& TalksPage::Messages() const {
    static const MessageTable table =
        MessageTable::After(Table()).On(WM_GRID_CELLCLICK, Talks, &TalksPage::OnRow).On(WM_GRID_FOCUSROW, Talks, &TalksPage::OnRow);
    return table;
}

TalksPage::TalksPage() : CESBaseDlgEx(Form()) {}

BOOL TalksPage::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    GridworkSetSelChangeEvent(Control<CGridworkMng>(Talks), 1);
    EditEnableInput(Control<CTypefieldMng>(Text), 0);
    if (GetUseCounsel(GetCurrentID())) return TRUE;
    for (const int id : {+Talks, 4135, +Text}) GetDlgItem(id)->ShowWindow(SW_HIDE);
    GetDlgItem(NoRight)->ShowWindow(SW_SHOW);
    return TRUE;
}

void TalksPage::Clear() {
    m_looks.Leave();
    m_customerKey = "";
    m_talks.clear();
    ShowTalks();
}

void TalksPage::ShowTalksWith(const CString& customerKey, const CString& name) {
    if (SameKey(customerKey, m_customerKey) || !GetUseCounsel(GetCurrentID())) return;
    Clear();
    m_customerKey = customerKey;
    m_name = name;
    const auto take = [this](const std::vector<TrReply>& blocks) {
        for (const TrRow& line : AllRows(blocks, tr9004::reply::lines))
            m_users[line.Text(tr9004::line::userKey)] = line.Text(tr9004::line::name);
        LoadTalks(incoming);
    };
    m_looks.Look(CompanyLinesRequest(m_user.userKey.Text(), m_user.companyId.Text(), m_hWnd), tr9004::next, take,
                 HoldReason::Loads);
}

// The server finds talks by the name of a customer, which others may have too, and in one direction at a time.
void TalksPage::LoadTalks(const char* direction) {
    TrRequest request(9306, length, m_hWnd);
    request.Text(companyId, m_user.companyId.Text()).Text(from, "20000101").Text(to, WriteDay(GetLocalTime()));
    for (const Field code : {userKey, division, type, levels[0], levels[1], levels[2]}) request.Text(code, anything);
    request.Text(tr9306::direction, direction).Text(searchField, "0").Text(searchText, m_name);
    const auto take = [this, isLast = direction == outgoing](const std::vector<TrReply>& blocks) {
        for (const TrRow& row : AllRows(blocks, talks))
            if (SameKey(row.Text(talk::customerKey), m_customerKey)) m_talks.emplace_back(talks.rowLength, row);
        isLast ? ShowTalks() : LoadTalks(outgoing);
    };
    m_looks.Look(request, next, take, HoldReason::Loads);
}

void TalksPage::ShowTalks() {
    CGridworkMng& list = Control<CGridworkMng>(Talks);
    std::ranges::stable_sort(m_talks, std::greater(), [](const KeptRow& row) { return row.Text(talk::moment).Text(); });
    GridworkDeleteAllItem(list);
    for (const KeptRow& row : m_talks) {
        const CString user = row.Text(talk::userKey);
        const auto known = m_users.find(user);
        GridworkSetBodyText(list, list.AddRow(row.Row()), UserColumn, known == m_users.end() ? user : known->second, -1, 0);
    }
    list.Redraw();
    m_chosen = -1;
    PutText(Text, "");
}

void TalksPage::OnRow(GridCell cell) {
    const KeptRow* chosen = RowAt(m_talks, cell.row);
    if (!chosen || cell.row == m_chosen) return;
    m_chosen = cell.row;
    ShowText(cell.row, chosen->Text(talk::text));
    if (chosen->Text(talk::hasMore) != "1") return;
    TrRequest request(9307, tr9307::length, m_hWnd);
    request.Text(tr9307::key, chosen->Text(talk::key));
    const auto show = [this, row = cell.row](const TrReply& whole) { ShowText(row, whole.Text(tr9307::reply::text)); };
    m_looks.Look(request, show, HoldReason::Loads);
}

void TalksPage::ShowText(int row, const CString& text) {
    if (row == m_chosen) PutText(Text, text);
}
