#include "uibase/requests/UserOptions.h"

#include "common/settings.h"
#include "platform/system/session.h"
#include "platform/window/CWnd.h"
#include "store/options/alerts.h"
#include "store/options/recording.h"
#include "store/options/windows.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/options.h"
#include "transactions/TrRow.h"
#include "uibase/alert/AlertPlace.h"

#include <cstdlib>

namespace {

constexpr const char *section = "USERINFO", *display = "SCREENSAVER";

// What the server leaves blank has never been chosen.
template <class Value>
void Keep(void (*set)(const char* id, Value value), const CString& userId, const CString& text) {
    if (!text.IsEmpty()) set(userId, static_cast<Value>(std::atoi(text)));
}

}  // namespace

void KeepOptions(const _ESUserInfo& user) {
    const CString id = user.userId.Text();
    Keep(SetFirstScreen, id, user.firstScreen.Text());
    Keep(SetCIDPopup, id, user.cidPopup.Text());
    Keep(SetCIDOrderView, id, user.cidOrderView.Text());
    Keep(SetReceptionDelayTime, id, user.receptionDelayTime.Text());
    Keep(SetAnimationBanner, id, user.animationBanner.Text());
    Keep(SetClientAutoPopup, id, user.clientAutoPopup.Text());
    Keep(SetLetterPopupPosition, id, user.letterPopupPosition.Text());
    Keep(SetLetterDelayTime, id, user.letterDelayTime.Text());
    if (!user.receptionSize.Text().IsEmpty()) SetReceptionSize(id, user.receptionSize.bytes[0]);
    SetReceptionPopupPosition(id, PopupPositionCode(user.receptionPopupPosition.Text()));
}

void KeepBasicOptions(const CString& userId, const TrRow& record) {
    _ESUserInfo user = UserWithId(userId);
    user.userId = userId;
    user.firstScreen = record.Text(tr2007::firstScreen);
    user.receptionPopupPosition = record.Text(tr2007::receptionPopupPosition);
    user.cidPopup = record.Text(tr2007::cidPopup);
    user.cidOrderView = record.Text(tr2007::cidOrderView);
    user.receptionDelayTime = record.Text(tr2007::receptionDelayTime);
    user.animationBanner = record.Text(tr2007::animationBanner);
    user.receptionSize = record.Text(tr2007::receptionSize);
    user.clientAutoPopup = record.Text(tr2007::clientAutoPopup);
    user.letterPopupPosition = record.Text(tr2007::letterPopupPosition);
    user.letterDelayTime = record.Text(tr2007::letterDelayTime);
    SetUserInfo(user);
    KeepOptions(user);
    Keep(SetOpenNewScreen, userId, record.Text(tr2007::openNewScreen));
    Keep(SetUserFirstScreen, userId, record.Text(tr2007::customerTab));
    Keep(SetUsePhoneChatMsg, userId, record.Text(tr2007::messageWindow));
}

void KeepRecordingOptions(const CString& userId, const TrRow& record) {
    SetRecordManual(userId, record.Text(tr3036::recordManual) == "1");
    SetRecordPart(userId, record.Text(tr3036::recordPart) == "2");
    Keep(SetRecordIo, userId, record.Text(tr3036::recordIo));
    SetRecordPath(userId, record.Text(tr3036::recordPath).Trim());
    Keep(SetPopupTitle, userId, record.Text(tr3036::popupTitle));
    Keep(SetPopupPosi, userId, record.Text(tr3036::popupMovable));
    Keep(SetListenType, userId, record.Text(tr3036::listenType));
    SetAlwaysOnTop(userId, record.Text(tr3036::alwaysOnTop) == "1");
}

void FollowOnTopOption() {
    CWnd* main = GetMainFrame();
    CWnd* used = CWnd::GetActiveWindow();
    const bool staysOnTop = GetAlwaysOnTop(GetMainID()) && (!used || GetOpenWindows().empty());
    if (!main || staysOnTop == static_cast<bool>(main->GetExStyle() & WS_EX_TOPMOST)) return;
    main->SetWindowPos(staysOnTop ? &CWnd::wndTopMost : &CWnd::wndNoTopMost, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_NOACTIVATE);
    if (!staysOnTop && used) used->SetWindowPos(&CWnd::wndTop, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_NOACTIVATE);
    RaiseAlerts(*main);
}

bool IsDisplayKeptAwake() {
    return GetUserInfoDat(section, display) == "YES";
}

void FollowDisplayOption() {
    SetScreenSaver(IsDisplayKeptAwake());
    KeepDisplayAwake(IsDisplayKeptAwake());
}

void KeepDisplayOption(bool staysAwake) {
    SetUserInfoDat(section, display, staysAwake ? "YES" : "NO");
    FollowDisplayOption();
}
