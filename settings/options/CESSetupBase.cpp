#include "settings/options/CESSetupBase.h"

#include "common/settings.h"
#include "platform/system/session.h"
#include "settings/lines/CESReceptionPopup.h"
#include "settings/options/basicform.h"
#include "store/options/alerts.h"
#include "store/options/keeping.h"
#include "store/options/windows.h"
#include "store/paths.h"
#include "store/process.h"
#include "store/users.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CTypefieldMng.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/requests/UserOptions.h"

#include <cstdlib>

using namespace basicsettings;

namespace {

constexpr const char *program = "Pelta", *starter = "/Bootbay.exe";

}  // namespace

const MessageTable& CESSetupBase::Messages() const {
    using C = CESSetupBase;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, &C::OnButton)
                                          .On(WM_BUTTON_CLICK, LinesButton, &C::ChooseLines)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save);
    return table;
}

CESSetupBase::CESSetupBase() : CESBaseDlgEx(Form()), m_basicButtons(*this, BasicChoices()), m_popupButtons(*this, PopupChoices()) {}

BOOL CESSetupBase::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    const CString id = m_user.userId.Text();
    ButtonSetCurrentState(GetDlgItem(StartsAlone), StartsWithSession(program));
    ButtonSetCurrentState(GetDlgItem(LogsInAlone), GetAutoLogin(id));
    ButtonSetCurrentState(GetDlgItem(StaysAwake), IsDisplayKeptAwake());
    for (const int button : {SaveButton, LinesButton}) EnableControl(button, false);
    const bool isMainUser = m_user.userId == GetMainID();
    for (const OptionChoice& choice : MainUsersChoices())
        for (const OptionButton& button : choice.buttons) EnableControl(button.item, isMainUser);
    const auto show = [this](const KeptRow& popup) {
        m_popup = popup;
        m_isLoaded = true;
        Show();
    };
    const auto take = [this, show](const TrReply& now) {
        m_basic = KeptRow(tr2007::length, now);
        TakeBasic(now);
        m_recording.Load(show);
    };
    m_saving.Look(BasicRequest("1"), take, HoldReason::Loads);
    return TRUE;
}

TrRequest CESSetupBase::BasicRequest(const char* mode) const {
    TrRequest request(2007, tr2007::length, nullptr);
    request.Bytes(tr2007::options, m_basic.Row().Bytes(tr2007::options)).Text(tr2007::mark, "z").Text(tr2007::mode, mode);
    return request.Text(tr2007::companyId, m_user.companyId.Text()).Text(tr2007::userId, m_user.userId.Text()), request;
}

void CESSetupBase::TakeBasic(const TrRow& options) const {
    KeepBasicOptions(m_user.userId.Text(), options);
    if (CWnd* main = GetMainFrame()) main->PostMessage(WM_BANNER_OPTION_CHANGED, 0, options.Text(tr2007::animationBanner) == "1");
}

// What the user has never chosen is as the program has it.
void CESSetupBase::FillUp() {
    const CString id = m_user.userId.Text();
    const std::pair<Field, int> usual[] = {
        {tr2007::firstScreen, GetFirstScreen(id)},         {tr2007::cidPopup, GetCIDPopup(id)},
        {tr2007::cidOrderView, GetCIDOrderView(id)},       {tr2007::receptionDelayTime, GetReceptionDelayTime(id)},
        {tr2007::animationBanner, GetAnimationBanner(id)}, {tr2007::clientAutoPopup, GetClientAutoPopup(id)},
        {tr2007::openNewScreen, GetOpenNewScreen(id)},     {tr2007::letterPopupPosition, GetLetterPopupPosition(id)},
        {tr2007::letterDelayTime, GetLetterDelayTime(id)}, {tr2007::customerTab, GetUserFirstScreen(id)},
        {tr2007::messageWindow, GetUsePhoneChatMsg(id)}};
    for (const auto& [field, value] : usual)
        if (m_basic.Text(field).IsEmpty()) m_basic.Set(field, CString::Formatted("%d", value));
    if (m_basic.Text(tr2007::receptionSize).IsEmpty()) m_basic.Set(tr2007::receptionSize, "L");
    if (PopupPositionCode(m_basic.Text(tr2007::receptionPopupPosition)) == 0)
        m_basic.Set(tr2007::receptionPopupPosition, "RightnBottom");
}

void CESSetupBase::Show() {
    const auto seconds = [this](int item, Field field) { PutText(item, CString::Formatted("%d", m_basic.Number(field))); };
    FillUp();
    m_basicButtons.Show(m_basic);
    m_popupButtons.Show(m_popup);
    seconds(CallSeconds, tr2007::receptionDelayTime);
    seconds(MessageSeconds, tr2007::letterDelayTime);
    EnableControl(LinesButton, m_basic.Meaning(tr2007::cidPopup) == AlertedCalls::OfChosenLines);
    EnableControl(SaveButton, true);
    m_saved = Chosen();
}

std::string CESSetupBase::Chosen() const {
    std::string chosen(m_basic.Row().Bytes(tr2007::options));
    chosen += m_popup.Row().Bytes(tr3036::options);
    for (const int item : {CallSeconds, MessageSeconds}) chosen += TypedText(item).Text() + ' ';
    for (const int item : {StartsAlone, LogsInAlone, StaysAwake}) chosen += ButtonGetCurrentState(GetDlgItem(item)) ? '1' : '0';
    return chosen;
}

// Whose calls pop up is always chosen: when the choice is unticked, it is the user's own calls again.
void CESSetupBase::OnButton(WPARAM id, LPARAM) {
    const int item = static_cast<int>(id);
    const bool choosesCalls = item >= FirstCallPopup && item <= ChosenLines;
    const CString before = m_basic.Text(tr2007::cidPopup);
    if (!m_basicButtons.Press(item, m_basic)) m_popupButtons.Press(item, m_popup);
    if (!choosesCalls) return;
    if (m_basic.Text(tr2007::cidPopup) == before) m_basicButtons.Press(FirstCallPopup, m_basic);
    EnableControl(LinesButton, m_basic.Meaning(tr2007::cidPopup) == AlertedCalls::OfChosenLines);
}

void CESSetupBase::ChooseLines() {
    OpenDialog<CESReceptionPopup>();
}

void CESSetupBase::Save() {
    if (!m_isLoaded || !TakeSeconds()) return;
    m_saving.Send({BasicRequest("2")}, [this, chosen = Chosen(), popup = m_popup](SaveEnd end, const SavedRequests& saved) {
        if (end != SaveEnd::Done) return;
        TakeBasic(saved.front().answer);
        const auto change = [popup](KeptRow& options) {
            for (const Field field : {tr3036::popupTitle, tr3036::popupMovable, tr3036::alwaysOnTop})
                options.Set(field, popup.Text(field));
        };
        m_recording.Save(change, [this, chosen](const KeptRow&) {
            m_saved = chosen;
            OnSaved();
        });
    });
}

bool CESSetupBase::TakeSeconds() {
    constexpr int longest = 60, always = 99;
    const std::pair<int, Field> fields[] = {{CallSeconds, tr2007::receptionDelayTime}, {MessageSeconds, tr2007::letterDelayTime}};
    for (const auto& [item, field] : fields) {
        const int seconds = std::atoi(TypedText(item));
        if (seconds > longest && seconds != always) {
            Tell("지속시간은 0 ~ 60초 또는 99(계속)로 입력해 주세요.");
            GotoDlgCtrl(GetDlgItem(item));
            return false;
        }
        m_basic.Set(field, CString::Formatted("%02d", seconds));
    }
    return true;
}

void CESSetupBase::OnSaved() {
    FollowOnTopOption();
    const bool isKept = KeepOnThisComputer();
    if (isKept && GetAutoLogin(m_user.userId.Text()) && GetUserInfoDat("USERINFO", "USER_PASSWDSAVE") == "NO")
        return Tell("정상처리 되었습니다\n단, 자동로그인은 로그인 창에서 [비밀번호 저장]을 선택해야 적용됩니다.");
    Tell(isKept ? "정상처리 되었습니다" : "설정을 저장했습니다.\n단, 자동실행 설정은 이 컴퓨터에 적용하지 못했습니다.");
}

bool CESSetupBase::KeepOnThisComputer() {
    const auto isTicked = [this](int item) { return ButtonGetCurrentState(GetDlgItem(item)); };
    const CString id = m_user.userId.Text();
    const int startsAlone = isTicked(StartsAlone);
    KeepDisplayOption(isTicked(StaysAwake));
    SetAutoLogin(id, isTicked(LogsInAlone));
    CString folder;
    ESPATHGetExecPath(folder);
    const bool isKept = startsAlone == StartsWithSession(program) ||
                        (startsAlone ? StartWithSession(program, folder + starter) : NoLongerStartWithSession(program));
    if (isKept) SetAutoStart(id, startsAlone);
    WriteUserEnvInfo(id);
    return isKept;
}
