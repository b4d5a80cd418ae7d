#include "phonedlg/callbacks/CVOVarezCallback.h"

#include "common/formatting.h"
#include "common/keys.h"
#include "commondlg/callbacks/callbackstates.h"
#include "phonedlg/frame/phonecontrols.h"
#include "platform/controls/standard.h"
#include "store/process.h"
#include "telephony/Lineport.h"
#include "transactions/callbacks.h"
#include "transactions/customers.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/dialog/shown.h"
#include "uibase/messagebox/unsaved.h"

namespace {

enum Item {
    CallButton = 4001,
    SaveButton = 4029,
    CancelButton = 4010,
    NumberLabel = 4031,
    Name = 4068,
    CompanyName,
    Memo,
    Done,
    TriedOnce,
    Cancelled,
    RefusesMessages = 4075,
    MessageButton,
    AskedAt
};

const PhoneForm& Form() {
    static const PhoneForm form("콜백전화걸기",
                                {
                                    {AskedAt, 4, 10, 208, 13, CentredLabel(10, palette::ink)},
                                    {NumberLabel, 4, 26, 208, 26, CentredLabel(19, palette::blue)},
                                    {CallButton, 22, 58, 75, 15, PictureButton("btn_call")},
                                    {MessageButton, 119, 58, 75, 15, PictureButton("btn_msg_send")},

                                    {4007, 4, 84, 208, 70, GroupBox("고객정보")},
                                    {4013, 12, 98, 36, 15, "이름 :"},
                                    {Name, 50, 98, 154, 15, TextField().With(EditSetLimitText, tr2012::name.width)},
                                    {4014, 12, 116, 36, 15, "회사명 :"},
                                    {CompanyName, 50, 116, 154, 15, TextField().With(EditSetLimitText, tr2012::companyName.width)},
                                    {RefusesMessages, 50, 134, 154, 15, Button(CheckButton, "문자 수신 거부 고객")},

                                    {4018, 4, 162, 60, 13, BoldLabel("전화메모")},
                                    {Memo, 4, 177, 208, 100, LinesField(tr3015::memo.width)},

                                    {4008, 4, 286, 208, 34, GroupBox("처리여부")},
                                    {Done, 14, 299, 56, 15, Button(RadioButton, "완료")},
                                    {TriedOnce, 78, 299, 60, 15, Button(RadioButton, "1차처리")},
                                    {Cancelled, 142, 299, 64, 15, Button(RadioButton, "취소처리")},

                                    {SaveButton, 64, 338, 42, 15, Becomes<CESFlatButton>("저장")},
                                    {CancelButton, 110, 338, 42, 15, Becomes<CESFlatButton>("취소")},
                                });
    return form;
}

}  // namespace

const MessageTable& CVOVarezCallback::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_FIELD_SETFOCUS, Name, &CVOVarezCallback::OnFocus)
                                          .On(WM_FIELD_KILLFOCUS, Name, &CVOVarezCallback::OnFocusLost)
                                          .On(WM_BUTTON_CLICK, CallButton, &CVOVarezCallback::Call)
                                          .On(WM_BUTTON_CLICK, MessageButton, &CVOVarezCallback::WriteMessage)
                                          .On(WM_BUTTON_CLICK, Done, &CVOVarezCallback::ChooseState)
                                          .On(WM_BUTTON_CLICK, TriedOnce, &CVOVarezCallback::ChooseState)
                                          .On(WM_BUTTON_CLICK, Cancelled, &CVOVarezCallback::ChooseState)
                                          .On(WM_BUTTON_CLICK, SaveButton, &CVOVarezCallback::Save)
                                          .On(WM_BUTTON_CLICK, CancelButton, &CVOVarezCallback::Cancel);
    return table;
}

CVOVarezCallback::CVOVarezCallback(std::string_view request, HWND list)
    : CVOVarezBase(Form()),
      m_request(request),
      m_list(list),
      m_knownState(Request().Number(tr3020::request::state)),
      m_name(*this, Name, MaskedField::Name) {}

BOOL CVOVarezCallback::OnInitDialog() {
    CVOVarezBase::OnInitDialog();
    ShowRequest();
    m_settled = Typed();
    GetDlgItem(Memo)->SetFocus();  // on the button, a typed blank would dial
    return FALSE;
}

void CVOVarezCallback::ShowRequest() {
    const CString asked = FormattedField(Request().Text(tr3020::request::date), FieldDate).Mid(2) + " " +
                          FormattedField(Request().Text(tr3020::request::time), FieldTime);
    PutText(AskedAt, "인콜시간 : " + asked);
    PutText(NumberLabel, ShownNumber(Number()));
    const CString name = Request().Text(tr3020::request::name);
    m_name.SetValue(name.IsEmpty() ? Number() + unnamedCustomer : name);
    PutText(CompanyName, Request().Text(tr3020::request::company));
    ButtonSetCurrentState(GetDlgItem(RefusesMessages), Request().Text(tr3020::request::refusesMessages) == "1");
    EnableControl(RefusesMessages, false);
    const int state = m_knownState;
    if (state >= 1 && state <= 3) ChooseState(static_cast<WPARAM>(Done + state - 1), 0);
}

CString CVOVarezCallback::Number() const {
    return PlainNumber(Request().Text(tr3020::request::number));
}

CString CVOVarezCallback::Customer() const {
    return Request().Number(tr3020::request::reference) == 0 ? CString() : Request().Text(tr3020::request::reference);
}

void CVOVarezCallback::OnFocus(WPARAM, LPARAM) {
    m_name.Uncover();
}

void CVOVarezCallback::OnFocusLost(WPARAM, LPARAM) {
    m_name.Cover();
}

void CVOVarezCallback::Call() {
    GetDlgItem(Memo)->SetFocus();
    ZlClick2Call(m_userId, Number(), "", "", Customer(), 0, 0, "");
}

void CVOVarezCallback::WriteMessage() {
    MessageResendRow message;
    message.name = Request().Text(tr3020::request::name);
    message.customerKey = Customer();
    message.number = Number();
    AskMainWindow(MainFunction::Message, &message);
}

void CVOVarezCallback::ChooseState(WPARAM button, LPARAM) {
    ChooseRadioButton(*this, {Done, TriedOnce, Cancelled}, static_cast<int>(button));
}

int CVOVarezCallback::ChosenState() const {
    for (const int button : {Done, TriedOnce, Cancelled})
        if (ButtonGetCurrentState(GetDlgItem(button))) return button - Done + 1;
    return 0;
}

CString CVOVarezCallback::Typed() const {
    return TypedText(Memo) + "\n" + TypedText(CompanyName);
}

bool CVOVarezCallback::HasUnsaved() const {
    return Typed() != m_settled;
}

void CVOVarezCallback::Cancel() {
    m_settled = Typed();
    CloseDialog();
}

// Saving

void CVOVarezCallback::Save() {
    const int state = ChosenState();
    if (!state) return Tell("처리여부를 선택하세요");
    LookForRequest(Outcome(state), 0);
}

// A colleague may have called back meanwhile. The requests come in pages, the latest first.
void CVOVarezCallback::LookForRequest(const TrRequest& outcome, int page) {
    constexpr int pageSize = 20, lastPage = 250;  // in case the server's list never ends
    TrRequest search(3020, tr3020::length, nullptr);
    search.From(m_user).Text(tr3020::from, Request().Text(tr3020::request::date)).Text(tr3020::state, "%").Text(tr3020::line, "%");
    search.Number(tr3020::page, page).Number(tr3020::pageSize, pageSize);
    m_saving.Look(search, [this, outcome, page](const TrReply& reply) {
        const std::vector<TrRow> requests = reply.Rows(tr3020::reply::requests);
        const auto now = std::ranges::find_if(requests, HasKey(Request().Text(tr3020::request::key)),
                                              [](const TrRow& row) { return row.Text(tr3020::request::key); });
        if (now == requests.end() && requests.size() == pageSize && page < lastPage) return LookForRequest(outcome, page + 1);
        if (now == requests.end() || MaySaveOver(*now)) SaveOutcome(outcome);
    });
}

bool CVOVarezCallback::MaySaveOver(const TrRow& now) const {
    namespace field = tr3020::request;
    const auto doneAt = [](const TrRow& request) { return request.Text(field::doneDate) + request.Text(field::doneTime); };
    if (now.Number(field::state) == m_knownState && (m_isKept || doneAt(now) == doneAt(Request()))) return true;
    return Confirms(*this, CString::Formatted("다른 사용자가 이미 처리했습니다: %s %s\r\n그래도 저장하시겠습니까?",
                                              CallbackStateOf(now).text.GetString(), now.Text(field::doneBy).GetString()));
}

TrRequest CVOVarezCallback::Outcome(int state) const {
    TrRequest request(3015, tr3015::length, nullptr);
    request.Text(tr3015::key, Request().Text(tr3020::request::key));
    request.Text(tr3015::secondKey, Request().Text(tr3020::request::secondKey));
    request.Text(tr3015::reference, Request().Text(tr3020::request::reference));
    request.Text(tr3015::userKey, m_user.userKey.Text()).Text(tr3015::companyId, m_user.companyId.Text());
    request.Text(tr3015::userId, m_user.userId.Text()).Number(tr3015::state, state);
    return request.Text(tr3015::memo, TypedText(Memo)), request;
}

// The list hears of it at once, also when the customer can't be registered.
void CVOVarezCallback::SaveOutcome(const TrRequest& outcome) {
    const int state = outcome.Row().Number(tr3015::state);
    const auto hear = [this, state, typed = Typed()](SaveEnd end, const SavedRequests&) {
        constexpr int cancelled = 3;
        if (end != SaveEnd::Done) return;
        m_knownState = state;
        m_isKept = true;
        if (state == cancelled || !IsNewCustomer()) return Finish(typed);
        RegisterCustomer(typed);
    };
    m_saving.Send({outcome}, hear, [list = m_list, state, key = Request().Text(tr3020::request::key)] {
        constexpr int isSaved = 1;
        ::SendMessage(list, WM_OPEN_FUNCTION, static_cast<WPARAM>(MAKELONG(isSaved, state)),
                      reinterpret_cast<LPARAM>(key.GetString()));
    });
}

bool CVOVarezCallback::IsNewCustomer() const {
    return Request().Text(tr3020::request::company).IsEmpty() && Request().Number(tr3020::request::reference) == 0;
}

// Leaves out a customer whom somebody else has registered meanwhile.
void CVOVarezCallback::RegisterCustomer(const CString& typed) {
    const auto hear = [this, typed](SaveEnd end, const SavedRequests& saved) {
        if (end != SaveEnd::Done) return;
        if (CWnd* const main = GetMainFrame())
            main->SendMessage(WM_CUSTOMER_SAVED, 0, reinterpret_cast<LPARAM>(saved.front().answer.Record()));
        Finish(typed);
    };
    const auto tellCompany = [companyId = m_user.companyId.Text(), userId = m_userId] {
        TrRequest changed(1002, tr1002::length, nullptr);
        changed.Text(tr1002::companyId, companyId);
        changed.Send(userId);
    };
    m_saving.Look(CustomersWithNumberRequest(m_user.companyId.Text(), Number(), nullptr), [=, this](const TrReply& reply) {
        if (CustomerWithNumber(reply, Number())) return Finish(typed);
        m_saving.Send({NewCustomer()}, hear, tellCompany);
    });
}

TrRequest CVOVarezCallback::NewCustomer() const {
    TrRequest request(2012, tr2012::length, nullptr);
    request.Number(tr2012::modeNumber, 2).Text(tr2012::mode, "2").Text(tr2012::companyId, m_user.companyId.Text());
    request.Text(tr2012::name, m_name.Value());
    request.Text(IsMobileOr070Number(Number()) ? tr2012::mobile : tr2012::phone, Number());
    return request.Text(tr2012::companyName, TypedText(CompanyName).Trim()), request;
}

void CVOVarezCallback::Finish(const CString& typed) {
    m_settled = typed;
    Tell("저장 완료");
    CloseDialog();
}
