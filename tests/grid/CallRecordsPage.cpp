/*
 * Shows made-up calls in a grid, with a shorter list and a tree beside it, to try cell kinds and
 * dragging by hand. FillCalls writes the calls as records of fixed width, and the columns of Calls
 * and Queue read them through the same fields. OnInitDialog creates the three controls first,
 * because all later steps work on them. WindowProc logs what the grids report and passes it on, so
 * the handlers in Table still run.
 */
#include "tests/grid/CallRecordsPage.h"

#include "platform/controls/standard.h"
#include "transactions/TrWriter.h"

#include <iterator>

namespace {

constexpr int callsId = 1027, queueId = 1028, logId = 1029, groupsId = 1030;
// Indexes into the columns of Calls, in the same order; a column added or moved there has to be
// added or moved here too. Key, 10, is the last and has neither head nor rate.
enum Column { Chosen, Time, Direction, Number, Name, Seconds, Note, Result, Recording, Back, Key };

const DialogTemplate Form{"통화내역",
                          520,
                          330,
                          {
                              {"Static", "", callsId, 7, 7, 506, 200, WS_TABSTOP},
                              {"Static", "", queueId, 7, 213, 300, 90, WS_TABSTOP},
                              {"Static", "", groupsId, 313, 213, 200, 90, WS_TABSTOP},
                              {"Static", "", logId, 7, 310, 506, 12},
                          },
                          WS_POPUP | WS_CAPTION | WS_SYSMENU | WS_THICKFRAME | DS_SETFONT};

// A call as a reply brings it.
namespace call {
// Start and width of each field. Each starts where the one before ends, up to 73 + 11 = 84, the
// length of the record, so a changed width moves all fields after it.
constexpr Field date{0, 8}, time{8, 6}, incoming{14, 1}, number{15, 11}, name{26, 40}, seconds{66, 6}, result{72, 1}, key{73, 11};
constexpr int length = 84;
}  // namespace call

constexpr const char* names[] = {"김민준", "이서연", "박도윤", "최지우", "정하은", "강시우", "조예린", "한빛상사"};
// A record holds an index into this list in a field one character wide. FillCalls writes i % 3,
// which has to stay within the list.
constexpr const char* results[] = {"상담완료", "다시 전화", "부재중"};

// Makes "24/01/27" and "16:10:10", on two lines, of 20240127 and 161010. With the larger units
// first and fixed widths, sorting these as texts also sorts them by time.
CString DateAndTime(const TrRow& row) {
    const CString date = row.Text(call::date), time = row.Text(call::time);
    return date.Mid(2, 2) + "/" + date.Mid(4, 2) + "/" + date.Mid(6) + "\n" + time.Left(2) + ":" + time.Mid(2, 2) + ":" +
           time.Mid(4);
}

}  // namespace

CallRecordsPage::CallRecordsPage() : CDialog(Form) {}

const MessageTable& CallRecordsPage::Table() {
    static const MessageTable table = MessageTable::After(CDialog::Table())
                                          .On(WM_GRID_CELLCLICK, callsId, Column::Back, &CallRecordsPage::CallBack)
                                          .On(WM_GRID_HEADCLICK, callsId, Column::Chosen, &CallRecordsPage::CheckAll)
                                          .On(WM_TREE_DROP, &CallRecordsPage::AddToGroup);
    return table;
}

GridForm CallRecordsPage::Calls() const {
    // The rates of the columns add up to 100. The value function of the result column uses its
    // field as an index without a check, so a record must hold 0, 1 or 2 there. Of the two head
    // rows, JoinHeads fills the upper one with the titles of the groups.
    return {.columns =
                {
                    {.rate = 4, .kind = ColumnKind::Check},
                    {.head = "일시", .rate = 9, .kind = ColumnKind::Lines, .value = DateAndTime, .sort = ColumnSort::Texts},
                    {.head = "방향",
                     .rate = 5,
                     .value = [](const TrRow& row) { return GridValue::Image(row.Number(call::incoming) ? 17 : 18); }},
                    {.head = "전화번호", .rate = 13, .field = call::number, .type = FieldPhoneNumber, .sort = ColumnSort::Texts},
                    {.head = "고객명", .rate = 12, .align = ColumnAlign::Left, .field = call::name, .sort = ColumnSort::Texts},
                    {.head = "통화시간",
                     .rate = 9,
                     .align = ColumnAlign::Right,
                     .field = call::seconds,
                     .type = FieldNumber,
                     .sort = ColumnSort::Numbers},
                    {.head = "메모", .rate = 20, .align = ColumnAlign::Left, .kind = ColumnKind::Edit, .longest = 40},
                    {.head = "결과",
                     .rate = 12,
                     .kind = ColumnKind::Combo,
                     .value = [](const TrRow& row) { return results[row.Number(call::result)]; }},
                    {.head = "녹취", .rate = 8, .kind = ColumnKind::PushButton, .value = [](const TrRow&) { return "듣기"; }},
                    {.head = "콜백", .rate = 8, .kind = ColumnKind::FlatButton, .value = [](const TrRow&) { return "전화"; }},
                    {.field = call::key},
                },
            .rows = 9,
            .headRows = 2,
            .bodyLines = BottomLine,
            .frame = AllLines};
}

// Reads the same record fields as Calls, so FillCalls can hand the same rows to both lists.
GridForm CallRecordsPage::Queue() const {
    return {.columns = {{.head = "전화번호", .rate = 40, .field = call::number, .type = FieldPhoneNumber},
                        {.head = "고객명", .rate = 60, .align = ColumnAlign::Left, .field = call::name}},
            .rows = 6,
            .bodyLines = BottomLine,
            .frame = AllLines};
}

BOOL CallRecordsPage::OnInitDialog() {
    m_calls.Create(callsId, this, Calls());
    m_queue.Create(queueId, this, Queue());
    m_groups.Create(groupsId, this);
    JoinHeads();
    GridworkSetBodyBackColor(m_calls, 1, 0xFFFFFF, 0xFAF6F2);
    GridworkSetFixedColumn(m_calls, Number);
    GridworkSetColumnResize(m_calls, 1);
    GridworkSetColumnMove(m_queue, 1);
    GridworkSetSelChangeEvent(m_calls, 1);
    GridworkSetUseComboTabKey(m_calls, 1);
    // The combo offers the very texts that the value function of this column shows.
    for (const char* result : results) GridworkAddBodyComboData(m_calls, Result, result, result);
    for (CWnd* grid : {static_cast<CWnd*>(m_calls), static_cast<CWnd*>(m_queue)}) GridworkSetUseBodyDrag(grid, 1);
    // Both lists name their name column first and their number column second: 4 and 3 here, 1 and
    // 0 in the queue.
    GridworkSetDragColumnInof(m_calls, Name, Number);
    GridworkSetDragColumnInof(m_queue, 1, 0);
    FillCalls();
    FillGroups();
    return TRUE;
}

void CallRecordsPage::JoinHeads() {
    // Each entry runs from its first column to its last. Together they cover Chosen to Back
    // without a gap; Key is left out.
    const struct {
        int column, last;
        const char* text;
    } groups[] = {{Chosen, Chosen, ""},
                  {Time, Direction, "통화"},
                  {Number, Name, "고객"},
                  {Seconds, Result, "상담"},
                  {Recording, Back, "바로가기"}};
    for (const auto& group : groups) {
        GridworkSetHeadText(m_calls, 0, group.column, group.text, -1, 0);
        GridworkSetHeadFontBold(m_calls, 0, group.column);
        // The comparison gives 1 for Chosen, whose cell thus reaches over both head rows, and 0
        // for the others, which stay in the upper one.
        GridworkSetHeadCellMerge(m_calls, 0, group.column == Chosen, group.column, group.last);
    }
    GridworkSetHeadCellType(m_calls, 0, Chosen, 2);
}

void CallRecordsPage::FillCalls() {
    std::vector<std::string> records;
    for (int i = 0; i < 200; ++i) {
        // Refers into the string just added, which starts as 84 spaces. The next emplace_back may
        // move the strings, so it must not be used beyond this round.
        char& first = records.emplace_back(call::length, ' ').front();
        // The calls run from the newest to the oldest, eight a day. For i = 10 the date is 28 - 1,
        // so 20240127, and the time is 16 * 10000 + 10 * 100 + 10 = 161010. That call is incoming,
        // lasts 370 seconds and has result 1. The last, i = 199, falls on 20240104.
        TrWriter(&first, call::length)
            .Text(call::date, CString::Formatted("202401%02d", 28 - i / 8))
            .Number(call::time, (18 - i % 8) * 10000 + i * 7 % 60 * 100 + i % 60)
            .Number(call::incoming, i % 3 != 0)
            .Text(call::number, CString::Formatted("010%08d", 12345678 + i * 7919))
            .Text(call::name, names[static_cast<std::size_t>(i * 5) % std::size(names)])
            .Number(call::seconds, i * 37 % 4000)
            .Number(call::result, i % 3)
            .Number(call::key, i);
    }
    std::vector<TrRow> rows(records.begin(), records.end());
    m_calls.AddRows(rows);
    // Cuts the rows to the first twelve calls. TrRow("") is never added; resize without a value
    // would need a default constructor.
    rows.resize(12, TrRow(""));
    m_queue.AddRows(rows);
    // Marks rows 0, 7, 14 and so on up to 196; the limit has to match the number of records made
    // above.
    for (int row = 0; row < 200; row += 7) GridworkSetBodyCellToolTip(m_calls, row, Name, "VIP 고객입니다.");
}

void CallRecordsPage::FillGroups() {
    TreeSetControlFont(m_groups, 9, "");
    TreeSetUseTreeBorder(m_groups, 1);
    TreeSetUseDrag(m_groups, 1, 0);
    const HTREEITEM all = TreeInsertItemB(m_groups, "고객 그룹", TVI_ROOT, TVI_LAST);
    for (const char* group : {"VIP", "재통화", "상담 거절"}) TreeInsertItemB(m_groups, group, all, TVI_LAST);
    // Comes after the children are in, as a node without children has nothing to open.
    TreeExpand(m_groups, all, TVE_EXPAND);
}

// Adds the dropped text as the last child of the node it was dropped on, and opens that node so
// that the new one shows. A drop without text changes nothing.
void CallRecordsPage::AddToGroup(WPARAM, LPARAM drop) {
    // Here lParam is the address of a structure, not a packed row and column.
    const auto& info = *reinterpret_cast<const TreeDropInfo_st*>(drop);
    if (info.text.IsEmpty()) return;
    TreeInsertItemB(m_groups, info.text, info.target, TVI_LAST);
    TreeExpand(m_groups, info.target, TVE_EXPAND);
}

void CallRecordsPage::CallBack(GridCell cell) {
    MessageBeep();
    // One of the texts in results, so the cell keeps a value that its combo offers.
    GridworkSetBodyText(m_calls, cell.row, Result, "다시 전화", -1, 0x1618DB);
    GridworkRedrawItems(m_calls);
}

// Copies the state of the head's check box to all rows, overwriting what was checked row by row.
// The list is redrawn once, after the loop.
void CallRecordsPage::CheckAll(GridCell head) {
    const short on = static_cast<short>(GridworkGetHeadIsChecked(m_calls, head.row, head.column));
    for (int row = 0; row < GridworkGetRowCount(m_calls); ++row) GridworkSetBodyCheckBox(m_calls, row, Chosen, on, 0);
    GridworkRedrawItems(m_calls);
}

// What the lists told last.
LRESULT CallRecordsPage::WindowProc(UINT message, WPARAM wParam, LPARAM lParam) {
    if (message >= WM_GRID_CELLCLICK && message <= WM_GRID_ROWDROP) {
        const GridCell cell = CellOf(lParam);
        SetDlgItemText(logId, CString::Formatted("0x%X: %d, %d, %d", message, static_cast<int>(wParam), cell.row, cell.column));
    }
    return CDialog::WindowProc(message, wParam, lParam);
}
