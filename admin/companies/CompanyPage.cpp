#include "admin/companies/CompanyPage.h"

#include "admin/companies/CESAdminTeamMng.h"
#include "admin/companies/companyform.h"
#include "common/sitesettings.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/rights.h"
#include "uibase/messagebox/unsaved.h"

using namespace companydata;
namespace known = tr9001::reply;

namespace {

constexpr int numberExists = 9998;

}  // namespace

const MessageTable& CompanyPage::Messages() const {
    using C = CompanyPage;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9001, &C::OnCompany)
                                          .On(WM_SERVER_REPLY, 2020, &C::OnMemo)
                                          .On(WM_SERVER_REPLY, 2022, &C::OnMemoSaved)
                                          .On(WM_EDIT_KILLFOCUS, &C::OnLeft)
                                          .On(WM_BUTTON_CLICK, &C::HandOn)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, ChooseButton, &C::ChooseSalesPerson)
                                          .On(WM_BUTTON_CLICK, SaveMemoButton, &C::SaveMemo);
    return table;
}

CompanyPage::CompanyPage(std::function<void(bool)> listener)
    : CESBaseDlgEx(Form()), m_listener(std::move(listener)), m_fields(*this, Fields()) {}

BOOL CompanyPage::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    EditSetReadOnly(GetDlgItem(StatisticsSite), !SetsStatisticsSites());
    ButtonEnableWindow(GetDlgItem(NoStatistics), SetsStatisticsSites());
    ShowNew();
    return TRUE;
}

void CompanyPage::ShowNew() {
    for (PendingReply* question : {&m_reading, &m_points, &m_memoQuestion}) question->End();
    m_company = KeptRow(known::length);
    m_company.Set(known::branch, m_user.companyId.Text());
    m_company.Set(known::reserved, CString('0', known::reserved.width));
    EditSetWindowText(GetDlgItem(Memo), "", 1);
    m_memo.Empty();
    m_savesShown = false;
    Show();
}

void CompanyPage::Open(const CString& id) {
    ShowNew();
    m_reading.Ask(Request(id, "0"));
}

void CompanyPage::RefreshPoints() {
    m_points.Ask(Request(Id(), "0"));
}

TrRequest CompanyPage::Request(const CString& company, const char* mode) const {
    TrRequest request(9001, tr9001::length, m_hWnd);
    request.Text(tr9001::userKey, m_user.userKey.Text()).Text(tr9001::companyId, company);
    request.Text(tr9001::userName, m_user.name.Text()).Text(tr9001::mode, mode);
    return request;
}

void CompanyPage::Show() {
    m_fields.Show(m_company.Row());
    const CString address = m_company.Text(known::connectionAddress);
    EditSetWindowText(GetDlgItem(ConnectionAddress), address.Mid(address.ReverseFind('.') + 1), 1);
    m_seller = Seller();
    EnableButtons();
}

void CompanyPage::EnableButtons() {
    for (const int item : {ChargeButton, ViewSetting}) ButtonEnableWindow(GetDlgItem(item), !Id().IsEmpty());
}

CString CompanyPage::CodeIn(const TrRow& company, Field field) {
    return company.Number(field) == 0 ? CString() : company.Text(field);
}

bool CompanyPage::IsBranch() const {
    return ButtonGetCurrentState(GetDlgItem(companydata::IsBranch)) != 0;
}

CString CompanyPage::MemoText() const {
    CString text;
    EditGetEditText(GetDlgItem(Memo), &text);
    return text.TrimRight();
}

CString CompanyPage::Seller() const {
    return Branch() + ' ' + CodeIn(m_company.Row(), known::salesPerson);
}

bool CompanyPage::HasUnsaved() const {
    return m_fields.IsChanged() || Seller() != m_seller || MemoText() != m_memo;
}

void CompanyPage::OnLeft(WPARAM item, LPARAM) {
    m_fields.FormatNumber(static_cast<int>(item));
}

void CompanyPage::OnCompany(const TrReply& reply) {
    if (m_saving.Awaits(reply) && reply.Text(known::mode) != "0") return OnSaved(reply);
    if (m_points.Awaits(reply)) {
        if (!m_points.Accepts(reply)) return;
        m_company.Set(known::points, reply.Text(known::points));
        EditSetWindowText(GetDlgItem(Points), FormattedField(reply.Text(known::points), FieldNumber), 1);
        return;
    }
    if (!m_reading.Accepts(reply)) return;
    m_company = KeptRow(known::length, reply);
    Show();
    m_memoQuestion.Ask(MemoRequest());
    m_listener(true);
}

bool CompanyPage::HasAll() {
    constexpr std::pair<int, const char*> needed[] = {{companydata::Name, "회사명을 입력하세요."},
                                                      {Representative, "대표자명을 입력하세요."},
                                                      {RepresentativeNumber, "대표번호를 입력하세요."}};
    for (const auto& [item, message] : needed) {
        if (!m_fields.TextOf(item).IsEmpty()) continue;
        Tell(message);
        GetDlgItem(item)->SetFocus();
        return false;
    }
    return true;
}

void CompanyPage::Save() {
    if (!HasAll()) return;
    if (Id().IsEmpty()) return SaveOver(m_company.Row());
    m_latest.Read(Request(Id(), "0"), [this](const TrReply& now) {
        m_fields.ShowNew(now);
        SaveOver(now);
    });
}

void CompanyPage::SaveOver(const TrRow& now) {
    TrRequest request = Request(Id(), "1");
    m_fields.Fill(request);
    if (request.Row().Text(tr9001::statisticsSite).IsEmpty()) request.Text(tr9001::statisticsSite, "WZ1");
    request.Text(tr9001::savesKnown, Id().IsEmpty() ? "1" : "2").Text(tr9001::reserved, now.Text(known::reserved));
    const TrRow seller = Seller() == m_seller ? now : m_company.Row();
    const CString branch = CodeIn(seller, known::branch);
    request.Text(tr9001::branch, branch).Text(tr9001::salesPerson, CodeIn(seller, known::salesPerson));
    const bool isPartner = !branch.IsEmpty() && branch == GetSiteSetting(SiteSetting::PartnerBranch);
    request.Text(tr9001::partnerBranch, isPartner ? "1" : "0");
    if (m_saving.Change(request)) m_savesShown = true;
}

void CompanyPage::OnSaved(const TrReply& reply) {
    if (reply.Failed() && reply.Result() == numberExists) {
        const CString number = FormattedField(m_saving.Asked().Text(tr9001::representative), FieldPhoneNumber);
        m_saving.End();
        return Tell(CString::Formatted("%s 대표번호는 존재하는 번호입니다.", number.GetString()));
    }
    if (!m_saving.Accepts(reply)) return;
    const TrRow saved = m_saving.Asked();
    // How the own company's windows mask its customers; another company's don't concern us.
    if (reply.Text(known::companyId) == m_user.companyId.Text())
        SetSecurityInfo(GetMainID(), static_cast<short>(saved.Number(tr9001::privacy)));
    if (m_savesShown) {
        for (const Field field : {known::companyId, known::memoKey}) m_company.Set(field, reply.Text(field));
        m_company.Set(known::name, saved.Text(tr9001::name));
        EditSetWindowText(GetDlgItem(companydata::Id), Id(), 1);
        EnableButtons();
        m_fields.KeepAsSaved(saved);
        ShowSeller({saved.Text(tr9001::branch), reply.Text(known::branchName)},
                   {saved.Text(tr9001::salesPerson), reply.Text(known::salesPersonName)});
        m_seller = Seller();
        m_listener(false);
    }
    Tell("저장 완료");
}

void CompanyPage::HandOn(WPARAM button, LPARAM window) {
    GetParent()->SendMessage(WM_BUTTON_CLICK, button, window);
}

void CompanyPage::ChooseSalesPerson() {
    CESAdminTeamMng choice(GetParent());
    if (choice.DoModal() != IDOK) return;
    ShowSeller({choice.Branch().Text(tr9015::branch::key), choice.Branch().Text(tr9015::branch::name)},
               {choice.Person().Text(tr9016::person::key), choice.Person().Text(tr9016::person::name)});
}

void CompanyPage::ShowSeller(const Named& branch, const Named& person) {
    m_company.Set(known::branch, branch.key);
    m_company.Set(known::salesPerson, person.key);
    EditSetWindowText(GetDlgItem(BranchName), branch.name, 1);
    EditSetWindowText(GetDlgItem(SalesPersonName), person.name, 1);
}

TrRequest CompanyPage::MemoRequest() const {
    TrRequest request(2020, tr2020::length, m_hWnd);
    request.Text(tr2020::kind, "2").Text(tr2020::key, CString::Formatted("%d", m_company.Number(known::memoKey)));
    return request;
}

void CompanyPage::OnMemo(const TrReply& reply) {
    if (!m_memoQuestion.Accepts(reply)) return;
    EditSetWindowText(GetDlgItem(Memo), reply.Text(tr2020::reply::text), 1);
    m_memo = MemoText();
}

void CompanyPage::SaveMemo() {
    if (Id().IsEmpty()) return Tell("회사를 선택해 주세요");
    TrRequest request(2022, tr2022::length, m_hWnd);
    request.Text(tr2022::key, CString::Formatted("%d", m_company.Number(known::memoKey))).Text(tr2022::text, MemoText());
    m_latest.Read(MemoRequest(), [this, request](const TrReply& now) {
        const CString typed = request.Row().Text(tr2022::text);
        if (MayReplaceOthers(*this, m_memo, typed, now.Text(tr2020::reply::text))) m_memoSaving.Change(request);
    });
}

void CompanyPage::OnMemoSaved(const TrReply& reply) {
    if (!m_memoSaving.Accepts(reply)) return;
    const TrRow saved = m_memoSaving.Asked();
    if (saved.Number(tr2022::key) == m_company.Number(known::memoKey)) m_memo = saved.Text(tr2022::text);
    Tell("저장 완료");
}
