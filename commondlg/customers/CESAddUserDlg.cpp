#include "commondlg/customers/CESAddUserDlg.h"

#include "common/days.h"
#include "common/formatting.h"
#include "common/keys.h"
#include "commondlg/customers/CallPanel.h"
#include "commondlg/customers/cardform.h"
#include "commondlg/customers/CESAddUserSubScrDlg.h"
#include "commondlg/customers/NumbersPanel.h"
#include "commondlg/customers/TalksPage.h"
#include "store/automatic.h"
#include "store/options/lists.h"
#include "store/options/services.h"
#include "store/options/windows.h"
#include "store/process.h"
#include "store/users.h"
#include "telephony/Lineport.h"
#include "transactions/customers.h"
#include "uibase/alert/AlertPlace.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CPagerowMng.h"
#include "uibase/dialog/CTypefieldMng.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/dialog/pages.h"
#include "uibase/dialog/shown.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

using namespace card;

namespace {

// The window over which a question stands; none: the user is asked nothing.
CWnd* AskedAbout() {
    CWnd* const owner = CWnd::GetActiveWindow() ? CWnd::GetActiveWindow()->GetWindow(GW_OWNER) : nullptr;
    return owner && !owner->IsWindowEnabled() ? owner : nullptr;
}

}  // namespace

const MessageTable& CESAddUserDlg::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_CALL_RATED, &CESAddUserDlg::OnRated)
                                          .On(WM_FIELD_SETFOCUS, &CESAddUserDlg::OnFocus)
                                          .On(WM_FIELD_KILLFOCUS, &CESAddUserDlg::OnFocusLost)
                                          .On(WM_TAB_SELCHANGE, Tabs, &CESAddUserDlg::ShowTab)
                                          .On(WM_BUTTON_CLICK, SaveButton, &CESAddUserDlg::Save)
                                          .On(WM_BUTTON_CLICK, CloseButton, &CESAddUserDlg::Cancel)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &CESAddUserDlg::Delete)
                                          .On(WM_BUTTON_CLICK, CallPhoneButton, &CESAddUserDlg::CallPhone)
                                          .On(WM_BUTTON_CLICK, CallMobileButton, &CESAddUserDlg::CallMobile)
                                          .On(WM_BUTTON_CLICK, MessageButton, &CESAddUserDlg::WriteMessage)
                                          .On(WM_BUTTON_CLICK, OwnText, &CESAddUserDlg::WriteMessage)
                                          .On(WM_BUTTON_CLICK, Refuses, &CESAddUserDlg::ShowRefusalMark)
                                          .On(WM_BUTTON_CLICK, FirstTemplate, &CESAddUserDlg::WriteTemplate)
                                          .On(WM_BUTTON_CLICK, SecondTemplate, &CESAddUserDlg::WriteTemplate);
    return table;
}

CESAddUserDlg::CESAddUserDlg(const CString& userId, const CString& customerKey, const CString& phone)
    : CESBaseDlgEx(Form()), m_userId(userId), m_customerKey(customerKey), m_number(phone) {
    m_caption.border = 2;
    m_caption.points = 11;
    m_caption.weight = FW_BOLD;
}

void CESAddUserDlg::Show(const CString& userId, const CString& customerKey, const CString& phone, bool quietly) {
    const std::vector<CESAddUserDlg*> cards = AllOpen<CESAddUserDlg>();
    auto card = std::ranges::find_if(cards, [&](const auto* each) { return each->IsOf(customerKey, phone); });
    const auto mayChange = [quietly](const auto* each) { return each->IsFree() && !(quietly && ZlIsInCall(each->m_userId)); };
    if (card == cards.end() && !GetOpenNewScreen(userId)) card = std::ranges::find_if(cards, mayChange);
    if (card == cards.end()) {
        quietly ? OpenDialogQuietly<CESAddUserDlg>(userId, customerKey, phone)
                : OpenDialog<CESAddUserDlg>(userId, customerKey, phone);
        return;
    }
    if ((*card)->IsFree()) {
        (*card)->LoadCustomer(userId, customerKey, phone);
    } else {
        (*card)->m_calls->ShowLineOf(userId, PlainNumber(phone));
        (*card)->m_calls->LoadColleagues();
    }
    ShowAgain(**card, quietly);
}

void CESAddUserDlg::ShowBehind(const CString& userId, const CString& customerKey, const CString& phone) {
    CWnd *const active = GetActiveWindow(), *const asked = AskedAbout();
    Show(userId, customerKey, phone, true);
    for (CWnd* each : {asked, active})
        if (each && each != GetMainFrame()) ShowAgain(*each, true);
}

// The card opens behind a window in which the user types or is asked something.
void CESAddUserDlg::ShowForCall(const CString& userId, const CString& customerKey, const CString& phone) {
    const bool isInUse = AskedAbout() || dynamic_cast<CEdit*>(GetFocus());
    isInUse ? ShowBehind(userId, customerKey, phone) : Show(userId, customerKey, phone, true);
}

// Brings the caller's card forward, or shows him in one that a later call has taken; a user who has closed all cards gets none.
// The keyboard comes along only from another card, for what the caller says now.
void CESAddUserDlg::ShowAnswered(const CString& userId, const CString& customerKey, const CString& phone) {
    if (AskedAbout()) return;  // a question stays over its own window
    const std::vector<CESAddUserDlg*> cards = AllOpen<CESAddUserDlg>();
    const auto card = std::ranges::find_if(cards, [&](const auto* each) { return each->IsOf(customerKey, phone); });
    const bool quietly = !dynamic_cast<CESAddUserDlg*>(GetActiveWindow());
    if (card != cards.end())
        ShowAgain(**card, quietly);
    else if (!cards.empty())
        Show(userId, customerKey, phone, quietly);
}

bool CESAddUserDlg::IsOf(const CString& customerKey, const CString& phone) const {
    const bool hasKey = !BareKey(customerKey).empty(), hasSameNumber = m_number == PlainNumber(phone);
    if (hasKey && SameKey(m_goneKey, customerKey)) return hasSameNumber;
    return SameKey(m_customerKey, customerKey) && (hasKey || hasSameNumber);
}

// Whether the card may show another customer: nothing in it is unsaved, and no question is open.
bool CESAddUserDlg::IsFree() const {
    return IsWindowEnabled() && !IsSaving() && !WouldLose();
}

void CESAddUserDlg::Cancel() {
    Close();
}

BOOL CESAddUserDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    GetDlgItem(Refuses)->ModifyStyle(WS_TABSTOP, 0);
    m_calls = &PlacePage<CallPanel>(*this, CallPlace);
    m_numbers = &PlacePage<NumbersPanel>(*this, NumbersPlace);
    m_history = &PlacePage<CESAddUserSubScrDlg>(*this, HistoryPlace, *this);
    m_talks = &PlacePage<TalksPage>(*this, TalksPlace);
    CenterWindow(GetMainFrame());
    StandClear(*this);
    LeaveRoomForCalls();

    const CPagerowMng& tabs = Control<CPagerowMng>(Tabs);
    for (const char* tab : {"기업정보(메모)", "통화내역", "상담관리"}) TabInsertNormal(tabs, tab, 0);
    const short first = GetUserFirstScreen(GetCurrentID());
    TabSetCurSel(tabs, first < TabGetTabCount(tabs) ? first : 0);
    ShowTab();
    LoadCustomer(m_userId, m_customerKey, m_number);
    return FALSE;
}

// Keeps the card's last buttons clear of where the next call pops up. They stand there from the beginning: if they moved when a
// call comes, a click for one could hit the other.
void CESAddUserDlg::LeaveRoomForCalls() {
    const CRect call = PlaceOfNextCall(), last = GetDlgItem(CloseButton)->GetWindowRect();
    if ((call & last).IsRectEmpty() || PlaceOfCalls(GetCurrentID()) != AlertPlace::RightBottom) return;
    for (const int id : {SaveButton, CloseButton}) MoveItem(*this, id, call.left - GetWindowRect().right);
}

void CESAddUserDlg::ShowTab() {
    const short tab = TabGetCurrentTab(Control<CPagerowMng>(Tabs));
    GetDlgItem(CompanyMemo)->ShowWindow(tab == 0 ? SW_SHOW : SW_HIDE);
    m_history->ShowWindow(tab == 1 ? SW_SHOW : SW_HIDE);
    m_talks->ShowWindow(tab == 2 ? SW_SHOW : SW_HIDE);
    UncoverButtons(*this);
    if (tab == 2 && m_saved && !m_customerKey.IsEmpty()) m_talks->ShowTalksWith(m_customerKey, m_saved->Row().Text(tr2012::name));
}

void CESAddUserDlg::LoadCustomer(const CString& userId, const CString& customerKey, const CString& phone) {
    m_saving.Leave();
    m_userId = userId;
    m_customerKey = customerKey;
    m_goneKey = "";
    m_number = PlainNumber(phone);
    GetSubUserInfo(userId, m_cardUser);
    ShowUserOptions();
    ClearFields();
    FocusFirstField();
    m_calls->ShowLineOf(userId, m_number);
    if (customerKey.IsEmpty()) {
        ShowNewCustomer();
        m_calls->LoadColleagues();
        return;
    }
    const auto show = [this](const TrReply& customer) {
        OnCustomer(customer);
        m_calls->LoadColleagues();
        if (m_customerKey.IsEmpty()) return;
        m_history->ShowCallsOf(m_customerKey);
        m_numbers->ShowNumbersOf(m_customerKey);
    };
    m_saving.Look(Request(toRead), show, HoldReason::Loads);
}

// Where names are masked, the focus begins behind the name: it would uncover it.
void CESAddUserDlg::FocusFirstField() {
    const bool takesKeyboard = !IsWindowVisible() || GetActiveWindow() == this;
    if (takesKeyboard) GetDlgItem(GetSecurityInfo(GetCurrentID()) ? CustomerGroup : Name)->SetFocus();
}

void CESAddUserDlg::ShowUserOptions() {
    for (const int id : {FirstTemplate, SecondTemplate}) EnableControl(id, GetUseTemplate(m_userId));
    std::vector<_tagESTemplate> items;
    if (GetUseUserItem(m_userId)) GetUserItemList(m_userId, items);
    items.resize(tr2012::ownValues);
    for (int value = 0; value < tr2012::ownValues; ++value) {
        const _tagESTemplate& item = items[value];
        const CString usual = CString::Formatted("고객 지정%d", value + 1), own = item.first.Text().Trim();
        SetDlgItemText(OwnLabel(value), item.flag == "1" && !own.IsEmpty() ? own : usual);
    }
}

// A customer of whom nothing but the number is known.
void CESAddUserDlg::ShowNewCustomer() {
    m_customerKey = "";
    if (!m_number.IsEmpty()) {
        (IsMobileNumber(m_number) ? m_mobile : m_phone).SetValue(m_number);
        m_name.SetValue(m_number + unnamedCustomer);
    }
    const SYSTEMTIME now = GetLocalTime();
    ShowRegistration(WriteDay(now), CString::Formatted("%02d%02d%02d", now.wHour, now.wMinute, now.wSecond));
    AllowSaving(true);
}

// Fields that have not come yet must not be saved.
void CESAddUserDlg::AllowSaving(bool isLoaded) {
    m_saved = isLoaded ? std::optional(SaveRequest()) : std::nullopt;
    if (isLoaded) ShowTab();
    EnableControl(SaveButton, isLoaded);
    GetDlgItem(DeleteButton)->ShowWindow(isLoaded && !m_customerKey.IsEmpty() ? SW_SHOW : SW_HIDE);
}

// What the user does

void CESAddUserDlg::OnFocus(WPARAM id, LPARAM) {
    if (MaskedField* field = FieldOf(id)) field->Uncover();
}

void CESAddUserDlg::OnFocusLost(WPARAM id, LPARAM) {
    if (MaskedField* field = FieldOf(id)) field->Cover();
    if (id != Fax) return;
    PutText(Fax, FormattedField(PlainNumber(TypedText(Fax)), FieldPhoneNumber));
}

MaskedField* CESAddUserDlg::FieldOf(WPARAM id) {
    return id == Name ? &m_name : id == Phone ? &m_phone : id == Mobile ? &m_mobile : nullptr;
}

void CESAddUserDlg::Delete() {
    constexpr const char* question = "고객정보와 전화내역이 같이 삭제되며\n복구할 수 없습니다.\n고객을 삭제하시겠습니까?";
    const TrRequest request = Request(toDelete);
    if (Confirms(*this, question)) Change(request, [this](const TrReply&) { ForgetCustomer(); });
}

void CESAddUserDlg::CallPhone() {
    Call(GetPhone());
}

void CESAddUserDlg::CallMobile() {
    Call(GetMobile());
}

void CESAddUserDlg::Call(const CString& number) {
    const Caller caller{.number = number, .customerKey = m_customerKey};
    AskMainWindow(MainFunction::Call, &caller);
}

void CESAddUserDlg::WriteMessage() {
    SendText("");
}

void CESAddUserDlg::WriteTemplate(WPARAM button, LPARAM) {
    const CString& text = GetBaseMsgTemplate(m_userId, button == FirstTemplate ? 1 : 2);
    if (text.IsEmpty())
        Mention("저장된 템플릿 문자가 없습니다.");
    else
        SendText(text);
}

void CESAddUserDlg::SendText(const CString& text) {
    MessageResendRow message;
    message.name = GetName();
    message.customerKey = m_customerKey;
    message.number = GetMobile();
    message.text = text;
    AskMainWindow(MainFunction::Message, &message);
}

void CESAddUserDlg::ShowLineState() {
    m_calls->ShowHeld();
}

void CESAddUserDlg::OnRated(const RatedCall& call) {
    m_history->OnRated(call);
}
