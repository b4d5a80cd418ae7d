/*
 * Loads the organisation chart, shows it as a tree with a member list beside it, and gives all
 * changes one way to the server. Load empties everything and chains its readings by callbacks;
 * until ShowLoaded sets m_isLoaded, selections and menus are ignored and the buttons are off.
 * m_organisation holds the chart, m_items ties department codes to tree items, and m_shown is the
 * code whose members are listed. A change first reads anew through ReadDepartments, ReadMembers or
 * ReadAll, then goes through Send, which calls Load if the save does not succeed.
 */
#include "admin/organisation/CESAdminManager.h"

#include "admin/organisation/chartform.h"
#include "transactions/merging.h"
#include "uibase/dialog/CBranchviewMng.h"
#include "uibase/dialog/CClickpadMng.h"

using namespace chart;

const MessageTable& CESAdminManager::Messages() const {
    using C = CESAdminManager;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_TREE_SELCHANGED, Tree, &C::OnSelected)
                                          .On(WM_TREE_MENUCOMMAND, Tree, &C::OnTreeMenu)
                                          .On(WM_TREE_ENDLABELEDIT, Tree, &C::OnRenamed)
                                          .On(WM_TREE_ITEMMOVE, Tree, &C::OnItemMoved)
                                          .On(WM_TREE_DROP, Tree, &C::OnDropped)
                                          .On(WM_GRID_CELLCLICK, Members, &C::OnRow)
                                          .On(WM_GRID_RCLICK, Members, &C::OnRightClick)
                                          .On(WM_GRID_COMBOSELECT, Members, &C::OnDutyChosen)
                                          .On(WM_GRID_EDITEND, Members, &C::OnMobileTyped)
                                          .On(WM_GRID_ROWDROP, Members, &C::OnRowDropped)
                                          .On(WM_BUTTON_CLICK, DutiesButton, &C::ChangeDuties)
                                          .On(WM_BUTTON_CLICK, AddButton, &C::ShowAddWindow)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &C::DeleteTicked);
    return table;
}

CESAdminManager::CESAdminManager() : AdminDialog(Form()) {}

BOOL CESAdminManager::OnInitDialog() {
    AdminDialog::OnInitDialog();
    GridworkSetUseBodyDrag(List(), 1);
    // The user key travels with a dragged row; OnDropped hands it to MoveMember.
    GridworkSetDragColumnInof(List(), Name, UserKey);
    Load();
    return TRUE;
}

CGridworkMng& CESAdminManager::List() const {
    return Control<CGridworkMng>(Members);
}

// Duties first, then the departments, then who works in each.
void CESAdminManager::Load() {
    // Must come first: emptying the tree makes it report selections, and OnSelected would
    // overwrite m_shown, which ShowLoaded needs to return to the same department.
    m_isLoaded = false;
    EnableButtons();
    m_organisation.Clear();
    m_items.clear();
    m_duties.clear();
    TreeDeleteAllItems(GetDlgItem(Tree));
    GridworkDeleteAllItem(List());
    TrRequest request(9106, tr9106::length, nullptr);
    request.Text(tr9106::list, "2").Text(tr9106::companyId, m_user.companyId.Text());
    const auto take = [this](const std::vector<TrReply>& blocks) {
        // The duty column needs its entries before any member is shown, as ShowMembers selects
        // them by code.
        TakeDuties(blocks);
        m_reader.ReadDepartments(
            [this] {
                ShowTree();
                m_reader.ReadMembers(
                    m_organisation.Codes(), [this] { ShowLoaded(); }, HoldReason::Loads);
            },
            HoldReason::Loads);
    };
    m_saving.Look(request, tr9106::next, take, HoldReason::Loads);
}

void CESAdminManager::TakeDuties(const std::vector<TrReply>& blocks) {
    // Emptied first, or every reload would list the duties once more.
    GridworkSetBodyComboResetContent(List(), Duty);
    for (const TrRow& duty : AllRows(blocks, tr9106::entries)) {
        m_duties.emplace_back(tr9106::entries.rowLength, duty);
        // The code is stored as plain decimal text, 3 as "3". ShowMembers selects with the same
        // form.
        GridworkAddBodyComboData(List(), Duty, duty.Text(tr9106::entry::name),
                                 std::to_string(duty.Number(tr9106::entry::code)).c_str());
    }
}

// Shows the new tree before going on. All tree handles from before are void by then, so callers
// carry department codes into their callbacks.
void CESAdminManager::ReadDepartments(std::function<void()> then) {
    m_reader.ReadDepartments([this, then = std::move(then)] {
        ShowTree();
        then();
    });
}

void CESAdminManager::ReadMembers(std::deque<int> departments, std::function<void()> then) {
    m_reader.ReadMembers(std::move(departments), [this, then = std::move(then)] {
        ShowMembers();
        then();
    });
}

void CESAdminManager::ReadAll(std::function<void()> then) {
    // The codes are asked for inside the callback, so departments that colleagues have just added
    // are read as well.
    ReadDepartments([this, then = std::move(then)] { ReadMembers(m_organisation.Codes(), then); });
}

// After anything but success the chart shows what the server has, and so what has become of the change.
void CESAdminManager::Send(std::deque<TrRequest> requests, std::function<void(const SavedRequests& saved)> whenDone) {
    // The handle is copied because the window may be gone when Send returns; IsWindow is asked
    // before the object is touched again.
    const HWND window = m_hWnd;
    const auto hear = [this, whenDone = std::move(whenDone)](SaveEnd end, const SavedRequests& saved) {
        if (end == SaveEnd::Failed) m_saving.Leave();
        // If a reload has begun meanwhile, even a successful save does not run its callback, which
        // would work on a chart that is being emptied.
        if (end != SaveEnd::Done || !m_isLoaded) return Load();
        if (whenDone) whenDone(saved);
    };
    if (!m_saving.Send(std::move(requests), hear) && IsWindow(window)) Load();
}

void CESAdminManager::TellGone() {
    // Load clears m_organisation, so callers must return at once and use no pointer into it
    // afterwards.
    Load();
    Tell("다른 사용자가 먼저 변경했습니다. 새로 불러온 내용을 확인해 주세요.");
}

// The department that was shown before, or the first one with members.
void CESAdminManager::ShowLoaded() {
    // Set before EnableButtons, which reads it.
    m_isLoaded = true;
    EnableButtons();
    const std::vector<const Department*> all = m_organisation.InOrder();
    auto shown = std::ranges::find(all, m_shown, &Department::code);
    if (shown == all.end()) shown = std::ranges::find_if(all, [](const Department* each) { return !each->members.empty(); });
    // If no department has members, the first one is taken; an empty chart selects 0, which lists
    // nobody.
    Select(all.empty() ? 0 : (shown == all.end() ? all.front() : *shown)->code);
}

void CESAdminManager::EnableButtons() {
    // The duties can be edited in an empty chart; adding and deleting members needs a department.
    for (const int button : {AddButton, DeleteButton, DutiesButton})
        EnableControl(button, m_isLoaded && (button == DutiesButton || !m_organisation.IsEmpty()));
}

void CESAdminManager::ShowTree() {
    const int shown = m_shown;  // the tree tells when it loses its items
    // With the map empty, a selection reported during the deletion finds code 0 and puts that into
    // m_shown, hence the copy above.
    m_items.clear();
    TreeDeleteAllItems(GetDlgItem(Tree));
    for (const Department* department : m_organisation.InOrder()) AddItem(*department);
    Select(shown);
}

void CESAdminManager::AddItem(const Department& department) {
    CWnd* tree = GetDlgItem(Tree);
    // Parents must be added before their children. A department whose parent is not in the map yet
    // lands at the top level.
    const auto parent = m_items.find(department.parent);
    const HTREEITEM above = parent == m_items.end() ? TVI_ROOT : parent->second;
    m_items[department.code] = TreeInsertItemB(tree, department.name, above, TVI_LAST);
    // Expanded after the insertion, since an item without children does not open.
    if (above != TVI_ROOT) TreeExpand(tree, above, TVE_EXPAND);
}

int CESAdminManager::CodeOf(HTREEITEM item) const {
    const auto found = std::ranges::find(m_items, item, &std::pair<const int, HTREEITEM>::second);
    return found == m_items.end() ? 0 : found->first;
}

void CESAdminManager::Select(int code) {
    const auto item = m_items.find(code);
    // Selecting may call OnSelected. Setting m_shown afterwards makes the code hold during loading
    // too, and when it has no tree item.
    if (item != m_items.end()) TreeSelectItem(GetDlgItem(Tree), item->second);
    m_shown = code;
    ShowMembers();
}

LRESULT CESAdminManager::OnSelected(NMHDR&) {
    if (!m_isLoaded) return 0;
    m_shown = CodeOf(TreeGetSelectedItem(GetDlgItem(Tree)));
    ShowMembers();
    return 0;
}
