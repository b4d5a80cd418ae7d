#include "settings/operator/CESAdminSetupMultiLogin.h"

#include "common/formatting.h"
#include "common/keys.h"
#include "transactions/login.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"
#include "uibase/lists/ListPlace.h"
#include "uibase/messagebox/unsaved.h"

#include <algorithm>

namespace {

constexpr int width = 620, height = 396, users = 214, chosen = 430, listWidth = 180;
constexpr COLORREF headBack = RGB(229, 243, 247);

GridForm CompanyList() {
    return {.columns = {{.head = "NO", .rate = 12},
                        {.head = "회사명", .rate = 34, .kind = ColumnKind::Lines, .sort = ColumnSort::Texts},
                        {.head = "대표번호", .rate = 29, .sort = ColumnSort::Texts},
                        {.head = "등록일", .rate = 25, .kind = ColumnKind::Lines, .sort = ColumnSort::Texts}},
            .rows = 16,
            .frame = AllLines,
            .headBack = headBack,
            .firstText = CompanySearch::beforeSearch};
}

FinishedControl UserList(int rows) {
    return Becomes<CGridworkMng>(GridForm{.columns = {{.rate = 10, .kind = ColumnKind::Check, .ticksAll = true},
                                                      {.head = "사용자명", .rate = 45},
                                                      {.head = "아이디", .rate = 45}},
                                          .rows = rows,
                                          .headRows = 2,
                                          .frame = AllLines,
                                          .headBack = headBack,
                                          .firstText = "왼쪽에서 회사를 선택하세요."});
}

const DialogForm& Form() {
    using C = CESAdminSetupMultiLogin;
    static const DialogForm form = [] {
        constexpr int left = 10, top = 10, companies = 194, arrows = 400;
        std::vector<FormControl> controls = CompanySearch::Controls(left, top, companies, "1234");
        controls.push_back({C::SearchButton, left + companies - 42, top + 52, 42, 15, Becomes<CESFlatButton>("조회")});
        controls.push_back(
            {CompanySearch::Companies, left, top + 71, companies, height - top - 81, Becomes<CGridworkMng>(CompanyList())});
        controls.push_back({C::Free, users, top, listWidth, height - top - 35, UserList(20)});
        controls.push_back({C::MakeMain, arrows, 70, 24, 20, IconButton("btn_right", "메인 사용자로 지정")});
        controls.push_back({C::UnmakeMain, arrows, 95, 24, 20, IconButton("btn_left", "메인 사용자 해제")});
        controls.push_back({C::Mains, chosen, top, listWidth, 165, UserList(8)});
        controls.push_back({C::MakeSub, arrows, 245, 24, 20, IconButton("btn_right", "보조 사용자로 지정")});
        controls.push_back({C::UnmakeSub, arrows, 270, 24, 20, IconButton("btn_left", "보조 사용자 해제")});
        controls.push_back({C::Subs, chosen, top + 171, listWidth, 180, UserList(9)});
        controls.push_back({C::SaveButton, width - 52, height - 19, 42, 15, Becomes<CESFlatButton>("저장")});
        return DialogForm("Pelta 멀티 로그인 관리", width, height, std::move(controls));
    }();
    return form;
}

CString Registered(const CString& moment) {
    return moment.Left(4) + "-" + moment.Mid(4, 2) + "-" + moment.Mid(6, 2) + "\n" + moment.Mid(8, 2) + ":" + moment.Mid(10, 2);
}

std::vector<CString> TextsOf(const FoundCompany& company) {
    return {company.name, FormattedField(company.number, FieldPhoneNumber),
            company.registered.GetLength() < 12 ? CString() : Registered(company.registered)};
}

}  // namespace

const MessageTable& CESAdminSetupMultiLogin::Messages() const {
    using C = CESAdminSetupMultiLogin;
    static const MessageTable table = [] {
        MessageTable rows = MessageTable::After(Table());
        rows.On(WM_COMBO_SELECT, CompanySearch::Kind, &C::OnKind)
            .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
            .On(WM_EDIT_ENTER, CompanySearch::Searched, &C::Search)
            .On(WM_SERVER_REPLY, 9003, &C::OnCompanies)
            .On(WM_GRID_SCROLLEND, CompanySearch::Companies, &C::OnLastPage)
            .On(WM_GRID_CELLCLICK, CompanySearch::Companies, &C::OnCompany)
            .On(WM_GRID_CELLCLICK, Mains, &C::OnMain)
            .On(WM_BUTTON_CLICK, SaveButton, &C::Save);
        for (const int arrow : {MakeMain, UnmakeMain, MakeSub, UnmakeSub}) rows.On(WM_BUTTON_CLICK, arrow, &C::OnArrow);
        return rows;
    }();
    return table;
}

CESAdminSetupMultiLogin::CESAdminSetupMultiLogin() : CESBaseDlgEx(Form()), m_search(*this, TextsOf) {
    m_caption.border = 2;
    m_caption.height = 40;
}

BOOL CESAdminSetupMultiLogin::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    const std::pair<int, const char*> titles[] = {{Free, "미지정 사용자"}, {Mains, "메인 사용자"}, {Subs, "보조 사용자"}};
    for (const auto& [list, title] : titles) {
        GridworkSetHeadCellMerge(List(list), 0, 0, 0, 2);
        GridworkSetTitleData(List(list), 0, 0, title);
        GridworkRedrawItems(List(list));
    }
    EnableControl(SaveButton, false);
    GetDlgItem(CompanySearch::Searched)->SetFocus();
    return FALSE;
}

void CESAdminSetupMultiLogin::Search() {
    m_search.Begin();
}

bool CESAdminSetupMultiLogin::HasUnsaved() const {
    return m_isChanged;
}

void CESAdminSetupMultiLogin::OnCompany(GridCell cell) {
    const FoundCompany* company = m_search.At(cell.row);
    if (!company || company->id.IsEmpty()) return;
    const CString id = company->id;
    if (!MayLeave(*this)) return FocusShownCompany();
    m_company = id;
    m_users.clear();
    m_isLoaded = m_isChanged = false;
    ShowUsers();
    m_saving.Leave();
    Read(HoldReason::Loads, [] {});
}

void CESAdminSetupMultiLogin::Read(HoldReason reason, std::function<void()> whenRead) {
    TrRequest request(9017, tr9017::length, m_hWnd);
    request.Text(tr9017::mode, "1").Text(tr9017::companyId, m_company);
    const auto take = [this, whenRead = std::move(whenRead)](const std::vector<TrReply>& blocks) {
        Take(blocks);
        whenRead();
    };
    m_saving.Look(request, tr9017::next, take, reason);
}

void CESAdminSetupMultiLogin::FocusShownCompany() {
    for (int row = 0; const FoundCompany* company = m_search.At(row); ++row)
        if (SameKey(company->id, m_company)) GridworkSetBodyFocusRow(List(CompanySearch::Companies), row);
    GridworkRedrawItems(List(CompanySearch::Companies));
}

// Shows what the server has. Those whom the user has moved, and not saved yet, stay where they are.
void CESAdminSetupMultiLogin::Take(const std::vector<TrReply>& blocks) {
    std::vector<User> users;
    for (const TrReply& block : blocks)
        for (const TrRow& row : block.Rows(tr9017::reply::users)) {
            const CString mainId = row.Text(tr9017::user::mainUserId);
            users.push_back({row.Text(tr9017::user::userId), row.Text(tr9017::user::name), mainId, mainId});
        }
    for (User& user : users) {
        const auto shown = std::ranges::find(m_users, user.id, &User::id);
        if (shown == m_users.end()) continue;
        user.isMain = shown->isMain;
        if (shown->mainId != shown->savedMainId) user.mainId = shown->mainId;
    }
    for (User& user : users)
        user.isMain = user.isMain || std::ranges::any_of(users, [&](const User& other) { return other.mainId == user.id; });
    m_users = std::move(users);
    m_isLoaded = true;
    ShowUsers();
}

void CESAdminSetupMultiLogin::OnSaved(const TrRow& sent) {
    const std::vector<TrRow> assigned = sent.Rows(tr9017::assignments);
    for (User& user : m_users) {
        const auto row =
            std::ranges::find(assigned, user.id, [](const TrRow& each) { return each.Text(tr9017::assignment::userId); });
        user.savedMainId = row == assigned.end() ? CString() : row->Text(tr9017::assignment::mainUserId);
    }
    m_isChanged = std::ranges::any_of(m_users, [](const User& user) { return user.mainId != user.savedMainId; });
    Tell("저장되었습니다.");
}

void CESAdminSetupMultiLogin::Fill(int list, const std::function<bool(const User& user)>& belongs) {
    const ListPlace place(List(list));
    GridworkDeleteAllItem(List(list));
    for (std::size_t i = 0; i < m_users.size(); ++i)
        if (belongs(m_users[i])) AddListedItem(List(list), static_cast<int>(i), {m_users[i].name, m_users[i].id});
    place.Restore();
    List(list).Redraw();
}

void CESAdminSetupMultiLogin::ShowUsers() {
    const CString focused = m_main;
    Fill(Free, [](const User& user) { return user.mainId.IsEmpty() && !user.isMain; });
    Fill(Mains, [](const User& user) { return user.isMain; });
    for (int row = GridworkGetRowCount(List(Mains)) - 1; row >= 0; --row) {
        GridworkSetBodyFocusRow(List(Mains), row);
        if (FocusedMain()->id == focused) break;
    }
    ShowSubs();
    EnableControl(SaveButton, m_isLoaded);
}

void CESAdminSetupMultiLogin::ShowSubs() {
    const User* main = FocusedMain();
    m_main = main ? main->id : CString();
    Fill(Subs, [main](const User& user) { return main && user.mainId == main->id; });
}

const CESAdminSetupMultiLogin::User* CESAdminSetupMultiLogin::FocusedMain() const {
    const int item = ListedItem(List(Mains), GridworkGetBodyFocusRow(List(Mains)));
    return item < 0 ? nullptr : &m_users[item];
}

void CESAdminSetupMultiLogin::Change(int list, const std::function<void(User& user)>& change) {
    for (const int row : TickedRows(List(list))) {
        change(m_users[ListedItem(List(list), row)]);
        m_isChanged = true;
    }
    ShowUsers();
}

void CESAdminSetupMultiLogin::OnArrow(WPARAM button, LPARAM) {
    const User* main = FocusedMain();
    const CString mainId = main ? main->id : CString();
    switch (button) {
        case MakeMain: return Change(Free, [](User& user) { user.isMain = true; });
        case UnmakeSub: return Change(Subs, [](User& user) { user.mainId = ""; });
        case MakeSub:
            if (main) return Change(Free, [&](User& user) { user.mainId = mainId; });
            ShowMessage(1, "메인 아이디를 선택하세요", m_hWnd, "확인", MB_OK);
            return;
        case UnmakeMain:
            return Change(Mains, [this](User& user) {
                user.isMain = false;
                for (User& other : m_users)
                    if (other.mainId == user.id) other.mainId = "";
            });
    }
}

void CESAdminSetupMultiLogin::Save() {
    if (m_isLoaded) Read(HoldReason::Saves, [this] { SendAssignments(); });
}

// All of them have to fit into one request: the server takes no second block.
void CESAdminSetupMultiLogin::SendAssignments() {
    TrRequest request(9017, tr9017::length, m_hWnd);
    request.Text(tr9017::mode, "2").Text(tr9017::companyId, m_company).Number(tr9017::assignments.count, 0);
    for (const User& user : m_users) {
        if (user.mainId.IsEmpty()) continue;
        if (!request.HasRoom(tr9017::assignments)) return Tell("보조 사용자가 너무 많아 저장할 수 없습니다. (최대 86명)");
        request.AddRow(tr9017::assignments)
            .Text(tr9017::assignment::userId, user.id)
            .Text(tr9017::assignment::mainUserId, user.mainId);
    }
    m_saving.Send({request}, [this](SaveEnd end, const SavedRequests& saved) {
        if (end == SaveEnd::Done) OnSaved(saved.front().request.Row());
    });
}
