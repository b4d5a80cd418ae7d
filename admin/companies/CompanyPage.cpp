#include "admin/companies/CompanyPage.h"

#include "admin/companies/CESAdminTeamMng.h"
#include "admin/companies/companyform.h"
#include "common/keys.h"
#include "common/sitesettings.h"
#include "store/options/windows.h"
#include "store/users.h"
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
    EnableControl(NoStatistics, SetsStatisticsSites());
    ShowNew();
    return TRUE;
}

void CompanyPage::ShowNew() {
    for (PendingReply* question : {&m_reading, &m_points, &m_memoQuestion}) question->End();
    for (Saving* saving : {&m_saving, &m_memoSaving}) saving->Leave();
    m_company = KeptRow(known::length);
    m_company.Set(known::branch, m_user.companyId.Text());
    m_company.Set(known::reserved, CString('0', known::reserved.width));
    PutText(Memo, "");
    m_memo.Empty();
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
    PutText(ConnectionAddress, address.Mid(address.ReverseFind('.') + 1));
    m_seller = Seller();
    EnableButtons();
}

void CompanyPage::EnableButtons() {
    for (const int item : {ChargeButton, ViewSetting}) EnableControl(item, !Id().IsEmpty());
}

CString CompanyPage::CodeIn(const TrRow& company, Field field) {
    return company.Number(field) == 0 ? CString() : company.Text(field);
}

bool CompanyPage::IsBranch() const {
    return ButtonGetCurrentState(GetDlgItem(companydata::IsBranch)) != 0;
}

CString CompanyPage::MemoText() const {
    return TypedText(Memo).TrimRight();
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
    if (m_points.Awaits(reply)) {
        if (!m_points.Accepts(reply)) return;
        m_company.Set(known::points, reply.Text(known::points));
        PutText(Points, FormattedField(reply.Text(known::points), FieldNumber));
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
        GotoDlgCtrl(GetDlgItem(item));
        return false;
    }
    return true;
}

void CompanyPage::Save() {
    if (!HasAll()) return;
    if (Id().IsEmpty()) return SaveOver(m_company.Row());
    m_saving.Look(Request(Id(), "0"), [this](const TrReply& now) {
        m_fields.ShowNew(now);
        if (Seller() == m_seller) {
            TakeSeller(now);
            m_seller = Seller();
        }
        SaveOver(now);
    });
}

void CompanyPage::SaveOver(const TrRow& now) {
    TrRequest request = Request(Id(), "1");
    m_fields.Fill(request);
    if (request.Row().Text(tr9001::statisticsSite).IsEmpty()) request.Text(tr9001::statisticsSite, "WZ1");
    request.Text(tr9001::savesKnown, Id().IsEmpty() ? "1" : "2").Text(tr9001::reserved, now.Text(known::reserved));
    request.Text(tr9001::branch, Branch()).Text(tr9001::salesPerson, CodeIn(m_company.Row(), known::salesPerson));
    const bool isPartner = !Branch().IsEmpty() && SameKey(Branch(), GetSiteSetting(SiteSetting::PartnerBranch));
    request.Text(tr9001::partnerBranch, isPartner ? "1" : "0");

    const CString number = FormattedField(request.Row().Text(tr9001::representative), FieldPhoneNumber);
    m_saving.ExplainRefusal(numberExists, number + " 대표번호는 존재하는 번호입니다.");
    const auto hear = [this, seller = Seller()](SaveEnd end, const SavedRequests& saved) {
        if (end == SaveEnd::Done) OnSaved(saved.front(), seller);
    };
    // How the own company's windows mask its customers; another company's don't concern us.
    const bool isOwn = SameKey(Id(), m_user.companyId.Text());
    const auto privacy = static_cast<short>(request.Row().Number(tr9001::privacy));
    m_saving.Send({request}, hear, [isOwn, privacy] {
        if (isOwn) SetSecurityInfo(GetMainID(), privacy);
    });
}

void CompanyPage::OnSaved(const SavedRequest& saved, const CString& seller) {
    const TrRow sent = saved.request.Row();
    for (const Field field : {known::companyId, known::memoKey}) m_company.Set(field, saved.answer.Text(field));
    m_company.Set(known::name, sent.Text(tr9001::name));
    PutText(companydata::Id, Id());
    EnableButtons();
    m_fields.KeepAsSaved(sent);
    for (const auto& [item, field] : {std::pair{BranchName, known::branchName}, {SalesPersonName, known::salesPersonName}}) {
        const CString name = saved.answer.Text(field);  // which may not have it
        if (Seller() == seller && !name.IsEmpty()) PutText(item, name);
    }
    m_seller = seller;
    m_listener(false);
    Tell("저장 완료");
}

void CompanyPage::HandOn(WPARAM button, LPARAM window) {
    GetParent()->SendMessage(WM_BUTTON_CLICK, button, window);
}

void CompanyPage::ChooseSalesPerson() {
    CESAdminTeamMng choice(GetParent());
    if (choice.DoModal() != IDOK) return;
    KeptRow chosen(known::length);
    chosen.Set(known::branch, choice.Branch().Text(tr9015::branch::key));
    chosen.Set(known::branchName, choice.Branch().Text(tr9015::branch::name));
    chosen.Set(known::salesPerson, choice.Person().Text(tr9016::person::key));
    chosen.Set(known::salesPersonName, choice.Person().Text(tr9016::person::name));
    TakeSeller(chosen.Row());
}

void CompanyPage::TakeSeller(const TrRow& company) {
    for (const Field field : {known::branch, known::salesPerson}) m_company.Set(field, company.Text(field));
    PutText(BranchName, company.Text(known::branchName));
    PutText(SalesPersonName, company.Text(known::salesPersonName));
}

TrRequest CompanyPage::MemoRequest() const {
    TrRequest request(2020, tr2020::length, m_hWnd);
    request.Text(tr2020::kind, "2").Text(tr2020::key, CString::Formatted("%d", m_company.Number(known::memoKey)));
    return request;
}

void CompanyPage::OnMemo(const TrReply& reply) {
    if (m_memoQuestion.Accepts(reply)) ShowMemo(reply.Text(tr2020::reply::text));
}

void CompanyPage::ShowMemo(const CString& text) {
    PutText(Memo, text);
    m_memo = MemoText();
}

void CompanyPage::SaveMemo() {
    if (Id().IsEmpty()) return Tell("회사를 선택해 주세요");
    m_memoSaving.Look(MemoRequest(), [this, typed = MemoText()](const TrReply& now) {
        const auto text = TextToSave(*this, m_memo, typed, now.Text(tr2020::reply::text));
        if (!text) return;
        TrRequest request(2022, tr2022::length, nullptr);
        request.Text(tr2022::key, CString::Formatted("%d", m_company.Number(known::memoKey))).Text(tr2022::text, *text);
        m_memoSaving.Send({request}, [this, typed, saved = *text](SaveEnd end, const SavedRequests&) {
            if (end != SaveEnd::Done) return;
            if (MemoText() == typed)
                ShowMemo(saved);
            else
                m_memo = saved;  // the user has gone on since
            Tell("저장 완료");
        });
    });
}
