#include "admin/organisation/CESAdminManager.h"

#include "admin/organisation/chartform.h"
#include "uibase/dialog/CBranchviewMng.h"
#include "uibase/dialog/finished.h"

using namespace chart;

const MessageTable& CESAdminManager::Messages() const {
    using C = CESAdminManager;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9106, &C::OnDuties)
                                          .On(WM_SERVER_REPLY, 9100, &C::OnDepartments)
                                          .On(WM_SERVER_REPLY, 9104, &C::OnMembers)
                                          .On(WM_SERVER_REPLY, 9102, &C::OnDepartmentChanged)
                                          .On(WM_TREE_SELCHANGED, Tree, &C::OnSelected)
                                          .On(WM_TREE_MENUCOMMAND, Tree, &C::OnTreeMenu)
                                          .On(WM_TREE_ENDLABELEDIT, Tree, &C::OnRenamed)
                                          .On(WM_TREE_ITEMMOVE, Tree, &C::OnItemMoved)
                                          .On(WM_TREE_DROP, Tree, &C::OnDropped)
                                          .On(WM_GRID_CELLCLICK, Members, &C::OnRow)
                                          .On(WM_GRID_HEADCLICK, Members, &C::OnHead)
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
    constexpr int checkBox = 2;
    GridworkSetHeadCellType(List(), 0, 0, checkBox);
    GridworkSetUseBodyDrag(List(), 1);
    GridworkSetDragColumnInof(List(), Name, UserKey);
    Load();
    return TRUE;
}

CGridworkMng& CESAdminManager::List() const {
    return Control<CGridworkMng>(Members);
}

// Duties first, then the departments, then who works in each.
void CESAdminManager::Load() {
    m_isLoaded = false;
    EnableButtons();
    m_organisation.Clear();
    m_items.clear();
    m_duties.clear();
    TreeDeleteAllItems(GetDlgItem(Tree));
    GridworkDeleteAllItem(List());
    TrRequest request(9106, tr9106::length, m_hWnd);
    request.Text(tr9106::list, "2").Text(tr9106::companyId, m_user.companyId.Text());
    m_loading.Ask(request);
}

void CESAdminManager::OnDuties(const TrReply& reply) {
    if (!m_loading.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr9106::entries)) m_duties.emplace_back(tr9106::entries.rowLength, row);
    if (reply.HasMore(tr9106::next)) {
        m_loading.AskForMore(tr9106::next, reply);
        return;
    }
    GridworkSetBodyComboResetContent(List(), Duty);
    for (const KeptRow& duty : m_duties)
        GridworkAddBodyComboData(List(), Duty, duty.Text(tr9106::entry::name),
                                 std::to_string(duty.Number(tr9106::entry::code)).c_str());
    TrRequest request(9100, tr9100::length, m_hWnd);
    request.Text(tr9100::companyId, m_user.companyId.Text()).Text(tr9100::most, "99999");
    m_loading.Ask(request);
}

void CESAdminManager::OnDepartments(const TrReply& reply) {
    if (!m_loading.Accepts(reply)) return;
    using namespace tr9100::department;
    for (const TrRow& row : reply.Rows(tr9100::departments)) {
        m_organisation.Add({.code = row.Number(code), .parent = row.Number(parent), .name = row.Text(name)});
        m_unread.push_back(row.Number(code));
    }
    if (reply.HasMore(tr9100::next)) {
        m_loading.AskForMore(tr9100::next, reply);
        return;
    }
    ShowTree();
    AskForMembers();
}

void CESAdminManager::AskForMembers() {
    if (m_unread.empty()) return ShowLoaded();
    TrRequest request(9104, tr9104::length, m_hWnd);
    request.Text(tr9104::companyId, m_user.companyId.Text());
    request.Text(tr9104::department, std::to_string(m_unread.front()).c_str());
    m_loading.Ask(request);
}

void CESAdminManager::OnMembers(const TrReply& reply) {
    if (!m_loading.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr9104::members))
        m_organisation.Put(KeptRow(tr9104::members.rowLength, row), m_unread.front());
    if (reply.HasMore(tr9104::next)) {
        m_loading.AskForMore(tr9104::next, reply);
        return;
    }
    m_unread.pop_front();
    AskForMembers();
}

// The department that was shown before, or the first one with members.
void CESAdminManager::ShowLoaded() {
    m_isLoaded = true;
    EnableButtons();
    const std::vector<const Department*> all = m_organisation.InOrder();
    auto shown = std::ranges::find(all, m_shown, &Department::code);
    if (shown == all.end()) shown = std::ranges::find_if(all, [](const Department* each) { return !each->members.empty(); });
    Select(all.empty() ? 0 : (shown == all.end() ? all.front() : *shown)->code);
}

void CESAdminManager::EnableButtons() {
    for (const int button : {AddButton, DeleteButton, DutiesButton})
        GetDlgItem(button)->EnableWindow(m_isLoaded && (button == DutiesButton || !m_organisation.IsEmpty()));
}

void CESAdminManager::ShowTree() {
    m_items.clear();
    TreeDeleteAllItems(GetDlgItem(Tree));
    for (const Department* department : m_organisation.InOrder()) AddItem(*department);
}

void CESAdminManager::AddItem(const Department& department) {
    CWnd* tree = GetDlgItem(Tree);
    const auto parent = m_items.find(department.parent);
    const HTREEITEM above = parent == m_items.end() ? TVI_ROOT : parent->second;
    m_items[department.code] = TreeInsertItemB(tree, department.name, above, TVI_LAST);
    if (above != TVI_ROOT) TreeExpand(tree, above, TVE_EXPAND);
}

int CESAdminManager::CodeOf(HTREEITEM item) const {
    const auto found = std::ranges::find(m_items, item, &std::pair<const int, HTREEITEM>::second);
    return found == m_items.end() ? 0 : found->first;
}

void CESAdminManager::Select(int code) {
    const auto item = m_items.find(code);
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
