// The notice that is being written, and what becomes of it.

#include "finddlg/Sidebox.h"
#include "notices/registration/CESNoticePush.h"
#include "notices/registration/pushform.h"
#include "transactions/notices.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

using namespace noticepush;

// Messages() registers this for each of the three kind buttons, so the id in button tells which
// one was clicked.
void CESNoticePush::ChooseKind(WPARAM button, LPARAM) {
    ChooseRadioButton(*this, {Urgent, Normal, Restart}, static_cast<int>(button));
}

// Scope, addressee and the controls that show them change together here, so they can't disagree.
// The addressee comes by value, which lets callers pass m_addressee itself.
void CESNoticePush::SetAddressee(Scope scope, Addressee addressee) {
    m_scope = scope;
    // With Everyone the ids must be empty, because Register sends them as they stand.
    m_addressee = scope == Scope::Everyone ? Addressee() : std::move(addressee);
    const bool isOneCompany = scope != Scope::Everyone, isOneUser = scope == Scope::OneUser;
    ChooseRadioButton(*this, {Everyone, OneCompany}, isOneCompany ? OneCompany : Everyone);
    ButtonSetCurrentState(GetDlgItem(OneUser), isOneUser);
    EnableControl(FindCompanyButton, isOneCompany);
    // A user can only be chosen within a company, so this box is off as long as the notice goes to
    // everyone.
    EnableControl(OneUser, isOneCompany);
    EnableControl(FindUserButton, isOneUser);
    PutText(CompanyName, m_addressee.companyName);
    PutText(UserName, m_addressee.userName);
}

// Keeps the company that was found and drops the user.
void CESNoticePush::ChooseOneCompany() {
    SetAddressee(Scope::OneCompany, {.companyId = m_addressee.companyId, .companyName = m_addressee.companyName});
}

// Works as a toggle: a second click on the box goes back to the whole company.
void CESNoticePush::ChooseOneUser() {
    if (m_scope == Scope::OneUser)
        ChooseOneCompany();
    else
        SetAddressee(Scope::OneUser, m_addressee);
}

// A new company drops the user too, who belonged to the former one. If none is chosen, everything
// stays as it was.
void CESNoticePush::FindCompany() {
    if (const auto company = ChooseCompany(*this))
        SetAddressee(Scope::OneCompany, {.companyId = company->id, .companyName = company->name});
}

void CESNoticePush::FindUser() {
    if (m_addressee.companyId.IsEmpty()) {
        Tell("회사를 선택하세요");
        return;
    }
    const auto user = ChooseUser(*this, m_addressee.companyId);
    if (!user) return;
    m_addressee.userId = user->id;
    m_addressee.userName = user->name;
    SetAddressee(Scope::OneUser, m_addressee);
}

// Normal is also the answer when none of the buttons is on.
NoticeKind CESNoticePush::Kind() const {
    const auto isOn = [this](int button) { return ButtonGetCurrentState(GetDlgItem(button)) != 0; };
    return isOn(Urgent) ? NoticeKind::Urgent : isOn(Restart) ? NoticeKind::Restart : NoticeKind::Normal;
}

// Checks in the order of importance to the form and names only the first gap; an empty result
// means that Register may go on.
CString CESNoticePush::FirstGap() const {
    if (TypedText(Title).Trim().IsEmpty()) return "제목을 입력하세요";
    if (TypedText(Text).IsEmpty()) return "내용을 입력하세요";
    if (m_scope != Scope::Everyone && m_addressee.companyId.IsEmpty()) return "회사를 선택하세요";
    if (m_scope == Scope::OneUser && m_addressee.userId.IsEmpty()) return "사용자를 선택하세요";
    return "";
}

// The head that registering and deleting share: operation "1" registers, "3" deletes.
TrRequest CESNoticePush::ChangeRequest(const char* operation) const {
    TrRequest request(9010, tr9010::length, m_hWnd);
    request.Text(tr9010::userKey, m_user.userKey.Text()).Text(tr9010::askingCompany, m_user.companyId.Text());
    request.Text(tr9010::operation, operation);
    return request;
}

void CESNoticePush::Register() {
    if (const CString gap = FirstGap(); !gap.IsEmpty()) {
        Tell(gap);
        return;
    }
    TrRequest request = ChangeRequest("1");
    // A new notice goes out with sequence 0, while Delete sends the one from the notice's key.
    request.Number(tr9010::sequence, 0).Text(tr9010::kind, Kind());
    request.Text(tr9010::companyId, m_addressee.companyId).Text(tr9010::userId, m_addressee.userId);
    request.Text(tr9010::title, TypedText(Title).Trim()).Text(tr9010::text, TypedText(Text));
    const CString who = m_scope == Scope::Everyone  ? CString("모든 회사의 사용자")
                        : m_scope == Scope::OneUser ? m_addressee.companyName + " " + m_addressee.userName
                                                    : m_addressee.companyName + "의 모든 사용자";
    const char* const restart = Kind() == NoticeKind::Restart ? "\n받는 사용자의 Pelta가 10초 후 재시작됩니다." : "";
    // The draft goes along so that Send can tell, once the answer is there, whether the fields
    // still hold what was sent.
    if (Confirms(*this, who + "에게 공지를 보내시겠습니까?" + restart)) Send(request, Written());
}

void CESNoticePush::Delete() {
    if (m_selected < 0) {
        Tell("삭제할 항목이 없습니다");
        return;
    }
    const Registered& notice = m_notices[m_selected];
    TrRequest request = ChangeRequest("3");
    // The key is the date in its first 8 characters and the sequence in the rest: one of 12
    // characters splits into 8 and 4.
    request.Text(tr9010::date, notice.key.Left(8)).Text(tr9010::sequence, notice.key.Mid(8));
    // Nothing written is being sent here, hence the empty draft.
    if (Confirms(*this, "'" + notice.title + "' 공지를 삭제하시겠습니까?")) Send(request, {});
}

// The answer comes later, when the user may have typed on, so the callback holds its own copy of
// sent.
void CESNoticePush::Send(const TrRequest& request, const Draft& sent) {
    m_changing.Send({request}, [this, sent](SaveEnd end, const SavedRequests&) {
        if (end != SaveEnd::Done) return;
        // The fields are read anew: after a deletion they are cleared if the shown notice is
        // untouched, after a registration if they still hold the sent one. The search that follows
        // brings the list up to date.
        const Draft draft = Written();
        if (draft == m_shown || draft == sent) Clear();  // anything else is the next notice, which the user writes already
        Search();
    });
}
