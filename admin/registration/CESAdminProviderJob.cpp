/*
 * Lets the user pick an industry for the statistics and one of the basic ones below it. All
 * industries are loaded on opening and built into a tree; selecting there or in the results of a
 * search leads to List, which asks the server for the basic ones. Taking one of those fills
 * m_chosen and, once confirmed, closes the dialog with IDOK. Tree items and found rows hold
 * indices into m_industries, so it must not be reordered after loading.
 */
#include "admin/registration/CESAdminProviderJob.h"

#include "transactions/industries.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"
#include "uibase/messagebox/messages.h"

#include <map>

using namespace tr6915;

namespace {

enum Item { Tree = 4074, Searched = 4196, SearchButton = 4197, Found = 4076, Basics = 4077, SaveButton = 4072, EndButton = 4073 };

// A row with this code names the group itself; other rows with the same group are industries in
// it.
constexpr const char* groupItself = "000";
// Which industry a list of basic ones is about stands in its first row.

GridForm ListForm(std::vector<GridColumn> columns, const char* firstText) {
    return {.columns = std::move(columns),
            .rows = 15,
            .bodyLines = BottomLine,
            .headBack = RGB(0xE5, 0xF3, 0xF7),
            .firstText = firstText};
}

const DialogForm& Form() {
    using enum ColumnAlign;
    constexpr ColumnSort sorted = ColumnSort::Texts;
    static const DialogForm form(
        "통계 업종 선택", 690, 330,
        {
            {Tree, 18, 24, 164, 272, Becomes<CBranchviewMng>().With(TreeSetControlFont, 9, "")},
            {4193, 10, 10, 180, 293, GroupBox("통계 업종")},
            {4195, 204, 24, 30, 15, "검색명:"},
            {Searched, 236, 24, 147, 15, TextField().With(EditSetLimitText, 30)},
            {SearchButton, 386, 24, 41, 15, Becomes<CESFlatButton>("검색")},
            {Found, 204, 42, 223, 254,
             Becomes<CGridworkMng>(ListForm({{.head = "NO", .rate = 10},
                                             {.head = "업종상위명", .rate = 50, .align = Left, .sort = sorted},
                                             {.head = "업종명", .rate = 40, .align = Left, .sort = sorted}},
                                            "검색을 누르면 업종이 나타납니다."))},
            {4194, 196, 10, 239, 293, GroupBox("통계 업종 검색")},
            {Basics, 449, 24, 223, 272,
             Becomes<CGridworkMng>(ListForm({{.head = "NO", .rate = 10},
                                             {.head = "업종명", .rate = 70, .align = Left, .sort = sorted},
                                             {.head = "업종코드", .rate = 20}},
                                            "왼쪽에서 업종을 선택하세요."))},
            {4198, 441, 10, 239, 293, GroupBox("기본 업종")},
            {SaveButton, 595, 307, 41, 15, Becomes<CESFlatButton>("저장")},
            {EndButton, 639, 307, 41, 15, Becomes<CESFlatButton>("종료")},
        });
    return form;
}

// `item` is the index into m_industries or m_basics that ListedItem gives back later. The row
// number wouldn't do for that, as a search skips industries: the match at index 7 may stand in row
// 0, where it is numbered 1.
void AddNumbered(CGridworkMng& list, int item, const std::vector<CString>& texts) {
    AddListedItem(list, item, texts);
    const int row = GridworkGetRowCount(list) - 1;
    GridworkSetBodyText(list, row, 0, CString::Formatted("%d", row + 1), -1, 0);
}

}  // namespace

const MessageTable& CESAdminProviderJob::Messages() const {
    using C = CESAdminProviderJob;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 6915, &C::OnIndustries)
                                          .On(WM_SERVER_REPLY, 6916, &C::OnBasics)
                                          .On(WM_TREE_SELCHANGED, Tree, &C::OnSelected)
                                          .On(WM_TREE_CLICK, Tree, &C::OnTreeClick)
                                          .On(WM_EDIT_ENTER, Searched, &C::Search)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                          .On(WM_GRID_CELLCLICK, Found, &C::OnFound)
                                          .On(WM_GRID_DBLCLK, Basics, &C::Take)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::TakeFocused)
                                          .On(WM_BUTTON_CLICK, EndButton, &C::CloseDialog);
    return table;
}

CESAdminProviderJob::CESAdminProviderJob(CWnd* parent) : AdminDialog(Form(), parent) {}

BOOL CESAdminProviderJob::OnInitDialog() {
    AdminDialog::OnInitDialog();
    TreeSetModify(GetDlgItem(Tree), 0, TVS_DISABLEDRAGDROP, 0);
    TrRequest request(6915, length, m_hWnd);
    request.Begin(next).Text(kind, "1").Text(mode, "0");
    m_treeQuestion.Ask(request);
    return TRUE;
}

// The tree is built only after the last block, since ShowTree goes through the whole list and adds
// to the tree without emptying it.
void CESAdminProviderJob::OnIndustries(const TrReply& reply) {
    if (!m_treeQuestion.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(industries)) m_industries.emplace_back(industries.rowLength, row);
    if (reply.HasMore(next))
        m_treeQuestion.AskForMore(next, reply);
    else
        ShowTree();
}

// All groups go in first: the server may list an industry before the group that it belongs to.
void CESAdminProviderJob::ShowTree() {
    CWnd* tree = GetDlgItem(Tree);
    const HTREEITEM root = TreeInsertItemB(tree, "업종", TVI_ROOT, TVI_LAST);
    // The root belongs to no industry. List takes the -1 as nothing to ask for.
    TreeSetItemData(tree, root, -1);
    std::map<CString, HTREEITEM> groups;
    // The first pass inserts the groups, the second the industries. If index 0 is an industry of
    // group "10" and index 1 is that group, index 1 goes in first and index 0 then finds it as its
    // parent.
    for (const bool areGroups : {true, false}) {
        for (int i = 0; i < std::ssize(m_industries); ++i) {
            const KeptRow& each = m_industries[i];
            if ((each.Text(industry::code) == groupItself) != areGroups) continue;
            const auto group = groups.find(each.Text(industry::group));
            // An industry whose group isn't in the list goes directly below the root, so it can
            // still be selected.
            const HTREEITEM parent = areGroups || group == groups.end() ? root : group->second;
            const HTREEITEM item = TreeInsertItemB(tree, each.Text(industry::name), parent, TVI_LAST);
            TreeSetItemData(tree, item, i);
            if (areGroups) groups[each.Text(industry::group)] = item;
        }
    }
    TreeExpand(tree, root, TVE_EXPAND);
}

LRESULT CESAdminProviderJob::OnSelected(NMHDR&) {
    ListSelected();
    return 0;
}

// The tree doesn't tell that its selected item was clicked again.
void CESAdminProviderJob::OnTreeClick() {
    CWnd* tree = GetDlgItem(Tree);
    CPoint place = GetCursorPos();
    // The hit test is made with coordinates of the child window inside the control, not of the
    // screen.
    tree->GetWindow(GW_CHILD)->ScreenToClient(place);
    UINT part = 0;
    const HTREEITEM item = TreeHitTestA(tree, place.x, place.y, &part);
    // Brings back the basic industries of the selected item after a search result has replaced
    // them. Clicks beside the label don't count, and for another item OnSelected does the listing.
    if (item && item == TreeGetSelectedItem(tree) && (part & TVHT_ONITEMLABEL)) ListSelected();
}

// The search results are emptied because the basic industries now belong to the tree's selection.
void CESAdminProviderJob::ListSelected() {
    CWnd* tree = GetDlgItem(Tree);
    GridworkDeleteAllItem(GetDlgItem(Found));
    List(static_cast<int>(TreeGetItemData(tree, TreeGetSelectedItem(tree))));
}

void CESAdminProviderJob::Search() {
    const CString searched = TypedText(Searched).Trim();
    // An empty text is refused because it would be found in every name.
    if (searched.IsEmpty()) {
        Tell("검색명이 입력되지 않았습니다.");
        GotoDlgCtrl(GetDlgItem(Searched));
        return;
    }
    CGridworkMng& found = Control<CGridworkMng>(Found);
    GridworkDeleteAllItem(found);
    for (int i = 0; i < std::ssize(m_industries); ++i) {
        const KeptRow& each = m_industries[i];
        const CString name = each.Text(industry::name);
        // Only industries are found, not groups. Find gives the position, so 0 is a match at the
        // start of the name and -1 is none.
        if (each.Text(industry::code) != groupItself && name.Find(searched) >= 0)
            AddNumbered(found, i, {GroupName(each.Text(industry::group)), name});
    }
    found.Redraw();
}

// Empty if the group has no row of its own.
CString CESAdminProviderJob::GroupName(const CString& group) const {
    for (const KeptRow& each : m_industries)
        if (each.Text(industry::code) == groupItself && each.Text(industry::group) == group) return each.Text(industry::name);
    return "";
}

void CESAdminProviderJob::OnFound(GridCell cell) {
    List(ListedItem(Control<CGridworkMng>(Found), cell.row));
}

// Whatever was listed before goes first, even if nothing new is asked for: ending the question
// keeps blocks for the former industry from landing under the new one. m_listed may then be -1 or
// a group, but Take reads it only for a listed basic industry, and those come only after a
// question about a real industry.
void CESAdminProviderJob::List(int listed) {
    m_basics.clear();
    GridworkDeleteAllItem(GetDlgItem(Basics));
    m_question.End();
    m_listed = listed;
    if (listed < 0 || m_industries[listed].Text(industry::code) == groupItself) return;
    const KeptRow& each = m_industries[listed];
    TrRequest request(6916, tr6916::length, m_hWnd);
    request.Begin(tr6916::next).Text(tr6916::mode, "1").Text(tr6916::kind, "1");
    request.Text(tr6916::group, each.Text(industry::group)).Text(tr6916::industry, each.Text(industry::code));
    m_question.Ask(request);
}

void CESAdminProviderJob::OnBasics(const TrReply& reply) {
    // Failures are dealt with here, so that the user learns that it was the basic industries that
    // couldn't be loaded.
    if (!m_question.IsAnswer(reply)) return;
    if (reply.Failed()) return Tell("기본 업종을 불러오지 못했습니다.\n" + reply.ErrorText());
    CGridworkMng& list = Control<CGridworkMng>(Basics);
    for (const TrRow& row : reply.Rows(tr6916::reply::basics)) {
        // The size before the record is added is the index it will get. With three kept, the next
        // row gets item 3 and shows the number 4; adding the record first would shift each row to
        // the wrong one.
        AddNumbered(list, static_cast<int>(m_basics.size()),
                    {row.Text(tr6916::basic::name), row.Text(tr6916::basic::standardCode)});
        m_basics.emplace_back(tr6916::reply::basics.rowLength, row);
    }
    list.Redraw();
    if (reply.HasMore(tr6916::next)) m_question.AskForMore(tr6916::next, reply);
}

// The button does the same as a double click on the focused row. Take ignores the column.
void CESAdminProviderJob::TakeFocused() {
    Take({GridworkGetBodyFocusRow(GetDlgItem(Basics)), 0});
}

// Group, code and name come from the industry that was listed; the basic one gives only the
// standard code.
void CESAdminProviderJob::Take(GridCell cell) {
    const int chosen = ListedItem(Control<CGridworkMng>(Basics), cell.row);
    if (chosen < 0) return Tell("선택된 아이템이 없습니다.");
    const KeptRow& basic = m_basics[chosen];
    const KeptRow& listed = m_industries[m_listed];
    // Filled before the question, yet the caller reads it only after IDOK. If the user declines,
    // the dialog stays open and the next choice overwrites it.
    m_chosen = {.group = listed.Text(industry::group),
                .code = listed.Text(industry::code),
                .standardCode = basic.Text(tr6916::basic::standardCode),
                .groupName = GroupName(listed.Text(industry::group)),
                .name = listed.Text(industry::name)};
    const CString question =
        CString::Formatted("[%s] (을)를 선택하셨습니다. \r\n저장하시겠습니까?", basic.Text(tr6916::basic::name).GetString());
    if (Confirms(*this, question)) EndDialog(IDOK);
}
