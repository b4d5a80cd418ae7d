#include "admin/companies/CESAdminMain.h"

#include "admin/billing/CESAdminService.h"
#include "admin/companies/companyform.h"
#include "admin/companies/CompanyPage.h"
#include "admin/credit/CESAdminDeposit.h"
#include "admin/lines/LinesPage.h"
#include "admin/registration/CESAdminProvider.h"
#include "common/keys.h"
#include "platform/window/PlaceOnScreen.h"
#include "stats/Tallybook.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/dialog/pages.h"
#include "uibase/messagebox/unsaved.h"

namespace {

enum Item { SearchButton = 4057, Data = 1, Lines = 2 };

GridForm CompaniesForm() {
    constexpr ColumnSort sorted = ColumnSort::Texts;
    return {.columns = {{.head = "NO", .rate = 10},
                        {.head = "회사명", .rate = 34, .kind = ColumnKind::Lines, .sort = sorted},
                        {.head = "대표번호", .rate = 31, .sort = sorted},
                        {.head = "등록일", .rate = 25, .kind = ColumnKind::Lines, .sort = sorted}},
            .rows = 16,
            .bodyLines = BottomLine,
            .headBack = RGB(0xE5, 0xF3, 0xF7),
            .firstText = CompanySearch::beforeSearch};
}

std::vector<CString> TextsOf(const FoundCompany& company) {
    const CString date = company.registered.Left(8), time = company.registered.Mid(8);
    const bool isKnown = !date.IsEmpty() && !time.IsEmpty();
    return {company.name, FormattedField(company.number, FieldPhoneNumber),
            isKnown ? FormattedField(date, FieldDate) + "\n" + FormattedField(time, FieldTime) : CString("0")};
}

const DialogForm& Form() {
    static const DialogForm form = [] {
        std::vector<FormControl> controls = CompanySearch::Controls(10, 10, 212, "1234567");
        controls.push_back({SearchButton, 10, 65, 212, 20, Becomes<CESFlatButton>("조회")});
        controls.push_back({CompanySearch::Companies, 10, 90, 212, 397, Becomes<CGridworkMng>(CompaniesForm())});
        controls.push_back({Data, 224, 0, 633, 211, ""});
        controls.push_back({Lines, 224, 211, 633, 286, ""});
        return DialogForm("Pelta 관리자 화면", 857, 497, std::move(controls));
    }();
    return form;
}

}  // namespace

const MessageTable& CESAdminMain::Messages() const {
    using C = CESAdminMain;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9003, &C::OnCompanies)
                                          .On(WM_COMBO_SELECT, CompanySearch::Kind, &C::ChooseKind)
                                          .On(WM_EDIT_ENTER, CompanySearch::Searched, &C::Search)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                          .On(WM_GRID_SCROLLEND, CompanySearch::Companies, &C::OnLastPage)
                                          .On(WM_GRID_HEADCLICK, CompanySearch::Companies, &C::OnHead)
                                          .On(WM_GRID_CELLCLICK, CompanySearch::Companies, &C::OnChosen)
                                          .On(WM_BUTTON_CLICK, companydata::NewButton, &C::NewCompany)
                                          .On(WM_BUTTON_CLICK, companydata::IsBranch, &C::OnBranchTicked)
                                          .On(WM_BUTTON_CLICK, companydata::ChargeButton, &C::Charge)
                                          .On(WM_BUTTON_CLICK, companydata::RegistrationButton, &C::ShowRegistration)
                                          .On(WM_BUTTON_CLICK, companydata::ServicesButton, &C::ShowServices)
                                          .On(WM_BUTTON_CLICK, companydata::IndustriesButton, &C::ShowIndustries);
    return table;
}

CESAdminMain::CESAdminMain() : AdminDialog(Form(), nullptr, true), m_search(*this, TextsOf) {}

BOOL CESAdminMain::OnInitDialog() {
    AdminDialog::OnInitDialog();
    m_data = &PlacePage<CompanyPage>(*this, Data, [this](bool wasRead) { OnCompany(wasRead); });
    m_lines = &PlacePage<LinesPage>(*this, Lines, [this] { TellWindows(); });
    GetDlgItem(CompanySearch::Searched)->SetFocus();
    return FALSE;
}

void CESAdminMain::ChooseKind() {
    m_search.ChooseKind();
}

void CESAdminMain::Search() {
    m_search.Begin();
}

void CESAdminMain::OnCompanies(const TrReply& reply) {
    m_search.Take(reply);
}

void CESAdminMain::OnLastPage() {
    m_search.GoOn();
}

// Sorted rows are numbered anew.
void CESAdminMain::OnHead() {
    CWnd* list = GetDlgItem(CompanySearch::Companies);
    for (int row = 0; row < GridworkGetRowCount(list); ++row)
        GridworkSetBodyText(list, row, 0, CString::Formatted("%d", row + 1), -1, 0);
    GridworkRedrawItems(list);
}

// The other windows of the company follow to the next one.
bool CESAdminMain::MayLeaveCompany() {
    return !IsSaving() && MayLeave(*this);
}

void CESAdminMain::OnChosen(GridCell cell) {
    const FoundCompany* chosen = m_search.At(cell.row);
    if (!chosen || chosen->id.IsEmpty()) return;
    const CString id = chosen->id;
    const HWND window = m_hWnd;
    if (!MayLeaveCompany()) {
        if (IsWindow(window)) MarkOpenCompany();
        return;
    }
    m_lines->ShowNone();
    m_data->Open(id);
}

// Takes the focus back to the open company, from another one that was only clicked.
void CESAdminMain::MarkOpenCompany() {
    CWnd* list = GetDlgItem(CompanySearch::Companies);
    for (int row = 0; row < GridworkGetRowCount(list); ++row)
        if (SameKey(m_search.At(row)->id, m_data->Id())) GridworkSetBodyFocusRow(list, row);
    GridworkRedrawItems(list);
}

void CESAdminMain::NewCompany() {
    if (!MayLeaveCompany()) return;
    m_lines->ShowNone();
    m_data->ShowNew();
    for (CompanyWindow* window : Windows()) window->DestroyWindow();
}

void CESAdminMain::OnCompany(bool wasRead) {
    if (wasRead)
        m_lines->ShowLinesOf(m_data->Id());
    else
        m_lines->BelongTo(m_data->Id());
    OnBranchTicked();
    TellWindows();
}

void CESAdminMain::TellWindows() {
    for (CompanyWindow* window : Windows()) window->ShowCompany(Company());
}

void CESAdminMain::OnBranchTicked() {
    m_lines->EnableSales(m_data->IsBranch());
}

bool CESAdminMain::HasCompany() {
    if (m_data->Id().IsEmpty()) Tell("회사를 선택해 주세요");
    return !m_data->Id().IsEmpty();
}

CustomerCompany CESAdminMain::Company() const {
    return {.id = m_data->Id(), .name = m_data->Name(), .branch = m_data->Branch(), .lines = m_lines->SoldTo()};
}

std::vector<CompanyWindow*> CESAdminMain::Windows() const {
    std::vector<CompanyWindow*> open;
    for (const HWND window : {m_registration, m_services})
        if (IsWindow(window)) open.push_back(static_cast<CompanyWindow*>(CWnd::FromHandle(window)));
    return open;
}

void CESAdminMain::Charge() {
    if (!HasCompany()) return;
    const HWND window = m_hWnd;
    CESAdminDeposit(this, m_data->Id(), m_data->Name()).DoModal();
    if (IsWindow(window)) m_data->RefreshPoints();
}

void CESAdminMain::ShowRegistration() {
    if (!HasCompany()) return;
    if (!IsWindow(m_registration)) m_registration = OpenDialog<CESAdminProvider>(this, Company())->m_hWnd;
    Place(m_registration);
}

void CESAdminMain::ShowServices() {
    if (!HasCompany()) return;
    if (!IsWindow(m_services))
        m_services = OpenDialog<CESAdminService>(this, Company(), [this] { m_data->RefreshPoints(); })->m_hWnd;
    Place(m_services);
}

void CESAdminMain::ShowIndustries() {
    ShowStatsJobKind();
}

void CESAdminMain::Place(HWND window) {
    constexpr int step = 16;
    CWnd& shown = *CWnd::FromHandle(window);
    const CPoint aside = CRect(GetWindowRect()).TopLeft() + CPoint(step, step);
    const CPoint corner = PlaceOnScreen({aside, CRect(shown.GetWindowRect()).Size()});
    shown.SetWindowPos(nullptr, corner.x, corner.y, 0, 0, SWP_NOSIZE | SWP_NOZORDER);
    ShowAgain(shown);
}
