#include "commondlg/counselling/CESStatsResultPopup.h"

#include "common/days.h"
#include "common/formatting.h"
#include "common/keys.h"
#include "store/options/alerts.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/counselling.h"
#include "uibase/alert/AlertPlace.h"
#include "uibase/dialog/CCaptionkitMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/opendialogs.h"

namespace {

enum Item {
    Number = 1104,
    Name,
    Kind,
    Begun,
    Ended,
    Result,
    Types = 1113,
    TimeLeft = 1114,
    SaveButton = 4097,
    CancelButton = 4591
};
constexpr TimerId countdown = 35000;
constexpr UINT second = 1000;
constexpr const char* noType = "0";

FinishedControl Label(const char* text = "") {
    return TextLabel(text).With(LabelSetControlFont, 10, "").With(LabelSetAlign, DT_END_ELLIPSIS);
}

FinishedControl Value() {
    return Label().With(LabelSetLabelTextColor, RGB(12, 19, 197), 0);
}

const DialogForm& Form() {
    static const DialogForm form(
        "상담유형 등록", 190, 182,
        {
            {4090, 6, 4, 178, 108, GroupBox("고객정보").With(GroupSetControlFont, 10, "")},
            {4061, 14, 16, 52, 13, Label("고객번호")},
            {Number, 70, 16, 108, 13, Value()},
            {4064, 14, 31, 52, 13, Label("고객명")},
            {Name, 70, 31, 108, 13, Value()},
            {1100, 14, 46, 52, 13, Label("구분")},
            {Kind, 70, 46, 108, 13, Value()},
            {1101, 14, 61, 52, 13, Label("통화시작시간")},
            {Begun, 70, 61, 108, 13, Value()},
            {1102, 14, 76, 52, 13, Label("통화종료시간")},
            {Ended, 70, 76, 108, 13, Value()},
            {1103, 14, 91, 52, 13, Label("상담유형")},
            {Result, 70, 91, 108, 13, Value()},
            {1112, 6, 115, 178, 32, GroupBox("상담유형").With(GroupSetControlFont, 10, "")},
            {Types, 14, 126, 162, 15, Combo().With(ComboSetControlFont, 10, "")},
            {TimeLeft, 6, 149, 178, 12, Label().With(LabelSetAlign, DT_CENTER | DT_VCENTER | DT_SINGLELINE)},
            {SaveButton, 50, 163, 42, 15, Becomes<CESFlatButton>("저장")},
            {CancelButton, 98, 163, 42, 15, Becomes<CESFlatButton>("취소")},
        });
    return form;
}

TrRequest ResultRequest(const RatedCall& call, HWND replyTo) {
    TrRequest request(6920, tr6920::length, replyTo);
    request.Text(tr6920::callKey, call.callKey).Text(tr6920::companyId, GetCompanyID()).Text(tr6920::userKey, call.userKey);
    request.Text(tr6920::type, call.type).Text(tr6920::olderRecords, IsThisMonth(call.begun) ? "0" : "1");
    return request;
}

void TellRated(const RatedCall& call) {
    for (CWnd* window : opendialogs::All()) window->SendMessage(WM_CALL_RATED, 0, reinterpret_cast<LPARAM>(&call));
}

}  // namespace

const MessageTable& CESStatsResultPopup::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 6918, &CESStatsResultPopup::OnTypes)
                                          .On(WM_TIMER, countdown, &CESStatsResultPopup::OnSecond)
                                          .On(WM_BUTTON_CLICK, SaveButton, &CESStatsResultPopup::Save)
                                          .On(WM_BUTTON_CLICK, CancelButton, &CESStatsResultPopup::CloseDialog);
    return table;
}

CESStatsResultPopup::CESStatsResultPopup(const RatedCall& call, int minutes)
    : CESBaseDlgEx(Form()), m_call(call), m_secondsLeft(minutes * 60) {
    m_caption.points = 11;
    m_caption.weight = FW_BOLD;
    if (call.kind.Find("발신") >= 0) m_caption.colour = m_caption.frameColour = RGB(231, 91, 116);
}

void CESStatsResultPopup::AskFor(const RatedCall& call) {
    for (CESStatsResultPopup* popup : AllOpen<CESStatsResultPopup>())
        if (SameKey(popup->m_call.callKey, call.callKey)) return ShowAgain(*popup);
    OpenDialog<CESStatsResultPopup>(call);
}

void CESStatsResultPopup::SaveDefault(const RatedCall& call) {
    if (!call.type.IsEmpty()) ResultRequest(call, nullptr).Send();
}

BOOL CESStatsResultPopup::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    ShowCall();
    EnableControl(SaveButton, false);
    m_types.Load();
    if (m_secondsLeft > 0) {
        StandAtEdge();
        SetTimer(countdown, second);
    }
    return TRUE;
}

void CESStatsResultPopup::ShowCall() {
    const auto show = [this](Item item, const CString& text) { PutText(item, text); };
    show(Number, m_call.number);
    show(Name, m_call.name);
    show(Kind, m_call.kind);
    show(Begun, FormattedField(m_call.begun.Mid(8), FieldTime));
    show(Ended, FormattedField(m_call.ended, FieldTime));
    show(Result, m_call.result);
}

void CESStatsResultPopup::StandAtEdge() {
    constexpr short leftBottom = 2, leftTop = 4;
    const CRect room = GetWorkArea(GetMainFrame() ? GetMainFrame()->GetWindowRect().TopLeft() : CPoint());
    const CSize size = GetWindowRect().Size();
    const short position = GetReceptionPopupPosition(GetCurrentID());
    const int x = position == leftBottom || position == leftTop ? room.left : room.right - size.cx;
    SetWindowPos(&wndTopMost, x, room.top + room.Height() / 2 - size.cy / 2, 0, 0, SWP_NOSIZE | SWP_NOACTIVATE);
    StandClear(*this);
}

void CESStatsResultPopup::OnTypes(const TrReply& reply) {
    if (!m_types.Take(reply)) return;
    const CDropselMng& types = Control<CDropselMng>(Types);
    ComboAddString(types, "미등록", noType, "");
    for (const CounsellingType& type : m_types.All())
        if (type.isUsed) ComboAddString(types, type.name, type.code, "");
    ComboSetCurSel(types, 0);
    EnableControl(SaveButton, true);
}

void CESStatsResultPopup::OnSecond() {
    --m_secondsLeft;
    const CString left = CString::Formatted("%02d분 %02d초", m_secondsLeft / 60, m_secondsLeft % 60);
    PutText(TimeLeft, left + " 뒤에 자동저장 됩니다.");
    m_savesItself = m_secondsLeft == 0;
    if (m_savesItself) Save();
}

void CESStatsResultPopup::StopCountdown() {
    KillTimer(countdown);
    PutText(TimeLeft, "");
}

void CESStatsResultPopup::Save() {
    StopCountdown();
    m_call.type = m_types.AreLoaded() ? Control<CDropselMng>(Types).GetCurHideData() : CString(noType);
    if (m_call.type == noType) return CloseDialog();
    m_call.result = Control<CDropselMng>(Types).GetWindowText();
    const auto hear = [this](SaveEnd end, const SavedRequests&) {
        if (end != SaveEnd::Done) return;
        if (!m_savesItself) Tell("저장 완료");
        CloseDialog();
    };
    m_saving.Send({ResultRequest(m_call, m_hWnd)}, hear, [call = m_call] { TellRated(call); });
}
