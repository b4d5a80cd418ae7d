// The customer as the server keeps him.

#include "common/formatting.h"
#include "commondlg/customers/cardform.h"
#include "commondlg/customers/CESAddUserDlg.h"
#include "commondlg/customers/CESAddUserSubScrDlg.h"
#include "commondlg/customers/NumbersPanel.h"
#include "commondlg/customers/TalksPage.h"
#include "store/process.h"
#include "transactions/customers.h"
#include "transactions/merging.h"
#include "uibase/dialog/CCaptionkitMng.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/CTypefieldMng.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/dialog/shown.h"
#include "uibase/messagebox/unsaved.h"

#include <algorithm>
#include <utility>

using namespace card;

namespace {

constexpr COLORREF warning = 0x1618DB;

struct CardField {
    int id;
    Field field;
};

// The fields that are shown just as the server has them.
std::vector<CardField> PlainFields() {
    std::vector<CardField> fields{{Address1, tr2012::address1},       {Address2, tr2012::address2},
                                  {Address3, tr2012::address3},       {Email, tr2012::email},
                                  {CompanyName, tr2012::companyName}, {Department, tr2012::department},
                                  {JobTitle, tr2012::title},          {CompanyMemo, tr2012::memo}};
    for (int value = 0; value < tr2012::ownValues; ++value)
        fields.push_back({OwnField(value), tr2012::firstOwnValue.InGroup(value, tr2012::firstOwnValue.width)});
    return fields;
}

// Each stands at the same place in the reply and in the request.
std::vector<FieldPair> AllFields() {
    std::vector<FieldPair> fields;
    for (const Field field : {tr2012::name, tr2012::mobile, tr2012::phone, tr2012::fax, tr2012::group})
        fields.push_back({field, field});
    for (const CardField& each : PlainFields()) fields.push_back({each.field, each.field});
    return fields;
}

void TellCustomersChanged(const CString& companyId) {
    TrRequest request(1002, tr1002::length, nullptr);
    request.Text(tr1002::companyId, companyId);
    request.Send();
}

}  // namespace

TrRequest CESAddUserDlg::Request(const char* mode) const {
    TrRequest request(2012, tr2012::length, m_hWnd);
    request.Number(tr2012::modeNumber, std::atoi(mode)).Text(tr2012::mode, mode);
    request.Text(tr2012::customerKey, m_customerKey).Text(tr2012::companyId, m_cardUser.companyId.Text());
    return request;
}

TrRequest CESAddUserDlg::SaveRequest() const {
    TrRequest request = Request(toSave);
    const auto text = [this](int id) { return TypedText(id).Trim(); };
    request.Text(tr2012::name, GetName()).Text(tr2012::mobile, GetMobile()).Text(tr2012::phone, GetPhone());
    request.Text(tr2012::fax, PlainNumber(text(Fax)));
    for (const CardField& each : PlainFields()) request.Text(each.field, text(each.id));
    const CDropselMng& groups = Control<CDropselMng>(CustomerGroup);
    request.Text(tr2012::group, groups.GetWindowText().Trim().IsEmpty() ? m_group : groups.GetCurHideData());
    return request;
}

bool CESAddUserDlg::HasUnsaved() const {
    const auto bytes = [](const TrRequest& request) {
        return request.Row().Bytes({trheader::size, tr2012::length - trheader::size});
    };
    return m_saved && bytes(SaveRequest()) != bytes(*m_saved);
}

// A colleague may have changed the customer since he was loaded.
void CESAddUserDlg::Save() {
    if (m_customerKey.IsEmpty()) return SaveNew();
    m_saving.Look(Request(toRead), [this, typed = SaveRequest()](const TrReply& now) {
        if (now.Number(tr2012::reply::found) == 0) return Send(typed, typed);
        const TrRequest before = *m_saved;
        if (MayReplace(before.Row(), typed.Row(), now)) Send(typed, Merged(typed, before.Row(), now, AllFields()));
    });
}

// This user and a colleague may have written into the same memo after one call.
bool CESAddUserDlg::MayReplace(const TrRow& before, const TrRow& typed, const TrRow& now) const {
    return std::ranges::all_of(PlainFields(), [&](const CardField& each) {
        return TextToSave(*this, before.Text(each.field), typed.Text(each.field), now.Text(each.field)).has_value();
    });
}

// A colleague may have registered the customer already, after the same call.
void CESAddUserDlg::SaveNew() {
    const TrRequest typed = SaveRequest();
    const CString number = GetMobile().IsEmpty() ? GetPhone() : GetMobile();
    if (number.IsEmpty()) return Send(typed, typed);
    m_saving.Look(
        CustomersWithNumberRequest(m_cardUser.companyId.Text(), number, m_hWnd), [this, typed, number](const TrReply& reply) {
            const std::optional<TrRow> known = CustomerWithNumber(reply, number);
            if (known) {
                const CString question = CString::Formatted("같은 전화번호의 고객이 있습니다: %s\r\n새 고객으로 등록하시겠습니까?",
                                                            ShownName(known->Text(customerrow::name)).GetString());
                if (!Confirms(*this, question)) return;
            }
            Send(typed, typed);
        });
}

void CESAddUserDlg::Send(const TrRequest& typed, const TrRequest& merged) {
    Change(merged, [this, typed](const TrReply& reply) { OnSaved(typed, reply); });
}

void CESAddUserDlg::Change(const TrRequest& request, std::function<void(const TrReply& reply)> whenChanged) {
    const auto hear = [whenChanged = std::move(whenChanged)](SaveEnd end, const SavedRequests& saved) {
        if (end != SaveEnd::Done) return;
        const TrReply& reply = saved.front().answer;
        if (CWnd* main = GetMainFrame()) main->SendMessage(WM_CUSTOMER_SAVED, 0, reinterpret_cast<LPARAM>(reply.Record()));
        whenChanged(reply);
    };
    m_saving.Send({request}, hear, [companyId = m_cardUser.companyId.Text()] { TellCustomersChanged(companyId); });
}

void CESAddUserDlg::ClearFields() {
    for (MaskedField* field : {&m_name, &m_phone, &m_mobile}) field->SetValue("");
    for (const CardField& each : PlainFields()) PutText(each.id, "");
    PutText(Fax, "");
    const CDropselMng& groups = Control<CDropselMng>(CustomerGroup);
    ComboResetContent(groups);
    ComboSettingGroup(2, groups);
    ComboSetWindowText(groups, "");
    m_group = "";
    ShowRegistration("", "");
    ShowRefusal(false, "");
    m_history->ClearPage();
    m_talks->Clear();
    m_numbers->ShowNumbersOf("");
    AllowSaving(false);
}

void CESAddUserDlg::OnCustomer(const TrReply& customer) {
    if (customer.Number(tr2012::reply::found) > 0) {
        ShowCustomer(customer);
        AllowSaving(true);
    } else {
        ForgetCustomer();
    }
}

void CESAddUserDlg::ForgetCustomer() {
    m_goneKey = m_customerKey;
    ClearFields();
    ShowNewCustomer();
    ShowRegistration("", "");
}

void CESAddUserDlg::ShowFields(const TrRow& customer) {
    m_name.SetValue(customer.Text(tr2012::name));
    m_phone.SetValue(customer.Text(tr2012::phone));
    m_mobile.SetValue(customer.Text(tr2012::mobile));
    PutText(Fax, FormattedField(customer.Text(tr2012::fax), FieldPhoneNumber));
    for (const CardField& each : PlainFields()) PutText(each.id, customer.Text(each.field).Trim());

    const CDropselMng& groups = Control<CDropselMng>(CustomerGroup);
    m_group = customer.Text(tr2012::group);
    const int group = ComboFindCode(groups, m_group);
    if (group < 0 || !ComboSetCurSel(groups, group)) ComboSetWindowText(groups, "");
}

void CESAddUserDlg::ShowCustomer(const TrReply& reply) {
    ShowFields(reply);
    ShowRegistration(reply.Text(tr2012::reply::registeredDate), reply.Text(tr2012::reply::registeredTime));
    ShowRefusal(reply.Text(tr2012::reply::refusesMessages) == "1",
                FormattedField(reply.Text(tr2012::reply::refusalDate), FieldDate) + " " +
                    FormattedField(reply.Text(tr2012::reply::refusalTime), FieldTime));
}

void CESAddUserDlg::ShowRegistration(const CString& date, const CString& time) {
    PutText(Registered, (FormattedField(date, FieldDate).Mid(2) + " " + FormattedField(time, FieldTime)).Trim());
}

void CESAddUserDlg::ShowRefusal(bool refuses, const CString& since) {
    m_refuses = refuses;
    ShowRefusalMark();
    LabelSetLabelTextColor(GetDlgItem(RefusedSince), refuses ? warning : 0, 0);
    PutText(RefusedSince, refuses ? "등록일시 : " + since : "등록일시 :");
}

// Only the customer himself can refuse messages: a click on the mark changes nothing.
void CESAddUserDlg::ShowRefusalMark() {
    ButtonSetCurrentState(GetDlgItem(Refuses), m_refuses);
}

// While a late answer was on its way the user may have typed on.
void CESAddUserDlg::OnSaved(const TrRequest& typed, const TrReply& reply) {
    const TrRequest now = Merged(SaveRequest(), typed.Row(), reply, AllFields());
    const bool isNew = m_customerKey.IsEmpty();
    m_customerKey = reply.Text(tr2012::customerKey);
    ShowCustomer(reply);
    AllowSaving(true);
    ShowFields(now.Row());
    m_numbers->KeepAs(m_customerKey);
    if (isNew) m_history->ShowCallsOf(m_customerKey);
    SaveRest();
}

// The card's button saves all that was typed into it.
void CESAddUserDlg::SaveRest() {
    if (!m_numbers->SaveUnsaved([this] { SaveMemos(); })) SaveMemos();
}

void CESAddUserDlg::SaveMemos() {
    if (!m_history->SaveMemos()) Mention("저장완료");
}
