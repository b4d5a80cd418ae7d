// The customer as the server keeps him.

#include "commondlg/customers/CESAddUserDlg.h"

#include "commondlg/customers/cardform.h"
#include "commondlg/customers/CESAddUserSubScrDlg.h"
#include "commondlg/customers/NumbersPanel.h"
#include "transactions/customers.h"
#include "uibase/dialog/CCaptionkitMng.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/CTypefieldMng.h"

using namespace card;

namespace {

constexpr COLORREF warning = 0x1618DB;

struct CardField {
    int id;
    Field field;
};

// What is shown as the server has it.
std::vector<CardField> PlainFields() {
    std::vector<CardField> fields{{Address1, tr2012::address1},       {Address2, tr2012::address2},
                                  {Address3, tr2012::address3},       {Email, tr2012::email},
                                  {CompanyName, tr2012::companyName}, {Department, tr2012::department},
                                  {JobTitle, tr2012::title},          {CompanyMemo, tr2012::memo}};
    for (int value = 0; value < tr2012::ownValues; ++value)
        fields.push_back({OwnField(value), tr2012::firstOwnValue.InGroup(value, tr2012::firstOwnValue.width)});
    return fields;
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
    const auto text = [this](int id) { return Control<CTypefieldMng>(id).GetEditText().Trim(); };
    CString fax = text(Fax);
    fax.Remove('-');
    request.Text(tr2012::name, GetName()).Text(tr2012::mobile, GetMobile()).Text(tr2012::phone, GetPhone()).Text(tr2012::fax, fax);
    for (const CardField& each : PlainFields()) request.Text(each.field, text(each.id));
    const CDropselMng& groups = Control<CDropselMng>(CustomerGroup);
    request.Text(tr2012::group, groups.GetWindowText().Trim().IsEmpty() ? m_group : groups.GetCurHideData());
    return request;
}

bool CESAddUserDlg::HasUnsaved() const {
    const auto bytes = [](const TrRequest& request) {
        return request.Row().Bytes({trheader::size, tr2012::length - trheader::size});
    };
    return (m_saved && bytes(SaveRequest()) != bytes(*m_saved)) || m_history->HasUnsavedMemo();
}

void CESAddUserDlg::ClearFields() {
    for (MaskedField* field : {&m_name, &m_phone, &m_mobile}) field->SetValue("");
    for (const CardField& each : PlainFields()) SetText(each.id, "");
    SetText(Fax, "");
    const CDropselMng& groups = Control<CDropselMng>(CustomerGroup);
    ComboResetContent(groups);
    ComboSettingGroup(2, groups);
    ComboSetWindowText(groups, "");
    m_group = "";
    ShowRefusal(false, "");
    m_history->ClearPage();
    m_numbers->ShowNumbersOf("");
    AllowSaving(false);
}

void CESAddUserDlg::OnCustomer(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    const CString mode = reply.Text(tr2012::mode);
    if (mode != toRead) TellCustomersChanged();
    if (reply.Number(tr2012::reply::found) > 0) {
        ShowCustomer(reply);
        if (mode == toSave) OnSaved(reply.Text(tr2012::customerKey));
        AllowSaving(true);
    } else if (mode != toSave) {
        ClearFields();
        ShowNewCustomer();
        ShowRegistration("", "");
    }
}

void CESAddUserDlg::TellCustomersChanged() {
    TrRequest request(1002, tr1002::length, m_hWnd);
    request.Text(tr1002::companyId, m_cardUser.companyId.Text());
    request.Send();
}

void CESAddUserDlg::ShowCustomer(const TrReply& reply) {
    m_name.SetValue(reply.Text(tr2012::name));
    m_phone.SetValue(reply.Text(tr2012::phone));
    m_mobile.SetValue(reply.Text(tr2012::mobile));
    SetText(Fax, FormattedField(reply.Text(tr2012::fax), FieldPhoneNumber));
    for (const CardField& each : PlainFields()) SetText(each.id, reply.Text(each.field).Trim());

    const CDropselMng& groups = Control<CDropselMng>(CustomerGroup);
    m_group = reply.Text(tr2012::group);
    const int group = ComboFindString(groups, 1, m_group, 0);
    if (group < 0 || !ComboSetCurSel(groups, group)) ComboSetWindowText(groups, "");
    ShowRegistration(reply.Text(tr2012::reply::registeredDate), reply.Text(tr2012::reply::registeredTime));
    ShowRefusal(reply.Text(tr2012::reply::refusesMessages) == "1",
                FormattedField(reply.Text(tr2012::reply::refusalDate), FieldDate) + " " +
                    FormattedField(reply.Text(tr2012::reply::refusalTime), FieldTime));
}

void CESAddUserDlg::ShowRegistration(const CString& date, const CString& time) {
    LabelSetText(Control<CCaptionkitMng>(Registered),
                 (FormattedField(date, FieldDate).Mid(2) + " " + FormattedField(time, FieldTime)).Trim(), 1);
}

void CESAddUserDlg::ShowRefusal(bool refuses, const CString& since) {
    m_refuses = refuses;
    ShowRefusalMark();
    CWnd* label = GetDlgItem(RefusedSince);
    LabelSetLabelTextColor(label, refuses ? warning : 0, 0);
    LabelSetText(label, refuses ? "등록일시 : " + since : "등록일시 :", 1);
}

// Only the customer himself can refuse messages: a click on the mark changes nothing.
void CESAddUserDlg::ShowRefusalMark() {
    ButtonSetCurrentState(GetDlgItem(Refuses), m_refuses);
}

void CESAddUserDlg::OnSaved(const CString& key) {
    const bool isNew = m_customerKey.IsEmpty();
    m_customerKey = key;
    m_numbers->KeepAs(key);
    if (isNew) m_history->ShowCallsOf(key);
    Mention("저장완료");
}
