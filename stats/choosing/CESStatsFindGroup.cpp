/*
 * Shows the company's departments as a tree with tick boxes and returns the ticked ones as
 * targets. The departments are asked for when the dialog opens; their reply fills the tree,
 * restores the earlier choice and allows saving. After that the ticks in the control are the sole
 * record of the choice, and Save reads them back by walking the groups in m_tree.
 */
#include "stats/choosing/CESStatsFindGroup.h"

#include "uibase/dialog/finished.h"

namespace {

using C = CESStatsFindGroup;

// Used both to restore the ticks and to save them. The two must build the id alike, or an earlier
// choice wouldn't be found again.
CString IdOf(const TreeGroup& department) {
    return DepartmentId(department.family, department.place);
}

FinishedControl Note(const char* text) {
    return TextLabel(text).With(LabelSetFontBold, 1);
}

const DialogForm& Form() {
    static const DialogForm form("그룹 조회 설정", 260, 316,
                                 {
                                     {C::AllButton, 188, 10, 49, 18, Becomes<CESFlatButton>("전체선택")},
                                     {C::Tree, 7, 7, 246, 219,
                                      Becomes<CBranchviewMng>()
                                          .With(TreeSetControlFont, 9, "")
                                          .With(TreeSetModify, 0, TVS_CHECKBOXES | TVS_DISABLEDRAGDROP, 0)},
                                     {4051, 7, 230, 246, 13, Note("1. 체크박스 선택 시 하위레벨만 체크됩니다.")},
                                     {4052, 7, 244, 246, 13, Note("2. 텍스트 선택 시 선택아이템만 체크됩니다.")},
                                     {4053, 7, 258, 246, 13, Note("3. 전체선택/해제 시 모든 아이템을 선택/해제 합니다.")},
                                     {1027, 55, 278, 70, 24, Becomes<CESFlatButton>("저 장")},
                                     {1031, 135, 278, 70, 24, Becomes<CESFlatButton>("종 료")},
                                 });
    return form;
}

}  // namespace

const MessageTable& CESStatsFindGroup::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 6911, &C::OnDepartments)
                                          .On(WM_TREE_CLICK, Tree, &C::OnTreeClick)
                                          .On(WM_BUTTON_CLICK, AllButton, &C::TickAll);
    return table;
}

CESStatsFindGroup::CESStatsFindGroup(TargetChoice choice) : ChoosingDialog(Form(), std::move(choice)) {}

BOOL CESStatsFindGroup::OnInitDialog() {
    ChoosingDialog::OnInitDialog();
    GetDlgItem(Tree)->ModifyStyle(0, WS_CLIPSIBLINGS);  // its button stands in it
    m_tree.ShowIn(List());
    m_departments.Load();
    return TRUE;
}

void CESStatsFindGroup::OnDepartments(const TrReply& reply) {
    if (!m_departments.Take(reply)) return;
    m_tree.Show(m_departments.Company(), m_departments.All());
    // ItemOf(i) belongs to All()[i], and TickAll and Save walk the tree by the same index. Boxes
    // are set either way here, so a department outside the earlier choice ends up clear.
    for (std::size_t i = 0; i < m_tree.All().size(); ++i) TreeSetCheck(List(), m_tree.ItemOf(i), WasChosen(IdOf(m_tree.All()[i])));
    AllowSaving();
}

// Ticks what is below the clicked box; the tree changes that box itself, after this.
void CESStatsFindGroup::OnTreeClick() {
    // The place is taken from the cursor and converted to the coordinates of the tree's inner
    // window, which is the first child of the control.
    CPoint place = GetCursorPos();
    CWnd* tree = List();
    tree->GetWindow(GW_CHILD)->ScreenToClient(place);
    UINT part = 0;
    const HTREEITEM item = TreeHitTestA(tree, place.x, place.y, &part);
    if (!item) return;
    // This is the state before the click takes effect, so its opposite is what the clicked box is
    // about to become. If it is clear now, the departments below get ticked.
    const int isTicked = TreeGetCheck(tree, item);
    // A click on the text doesn't change the box by itself, so the tick is switched here, for this
    // item alone.
    if (part & TVHT_ONITEMLABEL) TreeSetCheck(tree, item, !isTicked);
    if (!(part & TVHT_ONITEMSTATEICON)) return;
    // Goes through the direct children and no deeper: a department two levels down keeps its tick.
    for (HTREEITEM below = TreeGetChildItem(tree, item); below; below = TreeGetNextSiblingItem(tree, below))
        TreeSetCheck(tree, below, !isTicked);
}

void CESStatsFindGroup::TickAll() {
    // The first press ticks everything and the button then offers to clear, the next press does
    // the reverse. The flag follows the presses of this button, not the ticks that the user sets
    // one by one.
    for (std::size_t i = 0; i < m_tree.All().size(); ++i) TreeSetCheck(List(), m_tree.ItemOf(i), m_ticksAll);
    m_ticksAll = !m_ticksAll;
    PutText(AllButton, m_ticksAll ? "전체선택" : "전체해제");
}

void CESStatsFindGroup::Save() {
    std::vector<NamedTarget> targets;
    for (std::size_t i = 0; i < m_tree.All().size(); ++i)
        if (TreeGetCheck(List(), m_tree.ItemOf(i))) targets.push_back({{IdOf(m_tree.All()[i]), m_tree.All()[i].name}});
    // Without a tick the user is told so and Take isn't reached.
    if (targets.empty()) return Tell("선택된 그룹이 없습니다.");
    Take(targets);
}
