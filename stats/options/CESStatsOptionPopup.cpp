#include "stats/options/CESStatsOptionPopup.h"

#include "stats/options/popupform.h"
#include "store/options/alerts.h"
#include "store/process.h"
#include "transactions/counselling.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/CTypefieldMng.h"

using namespace tr6919;

namespace {

constexpr const char *reads = "1", *saves = "2";

}  // namespace

const MessageTable& CESStatsOptionPopup::Messages() const {
    using C = CESStatsOptionPopup;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 6918, &C::OnTypes)
                                          .On(WM_BUTTON_CLICK, &C::OnButton)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, CancelButton, &C::Close);
    return table;
}

CESStatsOptionPopup::CESStatsOptionPopup()
    : CESBaseDlgEx(PopupOptionsForm()),
      m_choices(*this, {{&Settings::question, Usage::InUse, {Asks, KeepsUsual}},
                        {&Settings::direction, ChosenCalls::Outgoing, {Outgoing, Incoming, BothDirections}},
                        {&Settings::moment, CallMoment::Rings, {WhenRinging, WhenAnswered, WhenOver}},
                        {&Settings::questionForMissed, Usage::InUse, {AsksForMissed, KeepsMissed}}}) {}

BOOL CESStatsOptionPopup::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CenterWindow(GetMainFrame());
    EnableControl(SaveButton, false);
    ShowChoices();
    m_types.Load();
    return TRUE;
}

void CESStatsOptionPopup::OnTypes(const TrReply& reply) {
    if (!m_types.Take(reply)) return;
    for (const int list : {UsualType, MissedType}) {
        const CDropselMng& types = Control<CDropselMng>(list);
        ComboAddString(types, "미등록", "", "");
        for (const CounsellingType& type : m_types.All())
            if (type.isUsed) ComboAddString(types, type.name, type.code, "");
        ComboSetCurSel(types, 0);
    }
    AskForSettings();
}

// Who has saved none yet sees the usual ones.
void CESStatsOptionPopup::AskForSettings() {
    const auto show = [this](const TrReply& reply) {
        if (!reply.Failed()) ShowSettings(TrRow(reply.Bytes(settings)));
        m_settled = Chosen();
        EnableControl(SaveButton, true);
    };
    m_saving.Look(Request(reads), show, HoldReason::Loads, Saving::IsBlank);
}

void CESStatsOptionPopup::ShowSettings(const TrRow& saved) {
    const auto take = [&](auto& choice, auto field) {
        if (!saved.Text(field).IsEmpty()) choice = saved.Meaning(field);
    };
    take(m_settings.question, setting::question);
    take(m_settings.direction, setting::direction);
    take(m_settings.moment, setting::moment);
    take(m_settings.questionForMissed, setting::questionForMissed);
    ChooseType(UsualType, saved.Text(setting::usualType));
    ChooseType(MissedType, saved.Text(setting::missedType));
    if (const CString minutes = saved.Text(setting::minutes).Trim(); !minutes.IsEmpty()) PutText(Minutes, minutes);
    ShowChoices();
}

void CESStatsOptionPopup::ChooseType(int list, const CString& code) {
    const CDropselMng& types = Control<CDropselMng>(list);
    if (!code.IsEmpty()) ComboSetCurSel(types, std::max(0, ComboFindCode(types, code)));
}

void CESStatsOptionPopup::ShowChoices() {
    m_choices.Show(m_settings);
    EnableControl(UsualType, m_settings.question == Usage::Off);
    EnableControl(MissedType, m_settings.questionForMissed == Usage::Off);
}

void CESStatsOptionPopup::OnButton(WPARAM button, LPARAM) {
    if (m_choices.Press(static_cast<int>(button), m_settings)) ShowChoices();
}

TrRequest CESStatsOptionPopup::Request(const char* mode) const {
    TrRequest request(6919, length, nullptr);
    request.Text(tr6919::mode, mode).Text(companyId, m_user.companyId.Text()).Text(userKey, m_user.userKey.Text());
    return request;
}

TrRequest CESStatsOptionPopup::SaveRequest() const {
    TrRequest request = Request(saves);
    TrWriter record(request.Record() + settings.offset, settings.width);
    record.Text(setting::question, m_settings.question).Text(setting::questionForMissed, m_settings.questionForMissed);
    record.Text(setting::direction, m_settings.direction).Text(setting::moment, m_settings.moment);
    record.Text(setting::usualType, Control<CDropselMng>(UsualType).GetCurHideData());
    record.Text(setting::missedType, Control<CDropselMng>(MissedType).GetCurHideData());
    record.Text(setting::minutes, TypedText(Minutes).Trim());
    return request;
}

std::string CESStatsOptionPopup::Chosen() const {
    return std::string(SaveRequest().Row().Bytes(settings));
}

void CESStatsOptionPopup::Save() {
    const TrRequest request = SaveRequest();
    if (TrRow(request.Row().Bytes(settings)).Text(setting::minutes).IsEmpty()) {
        Tell("지속시간을 입력해주세요.");
        GotoDlgCtrl(GetDlgItem(Minutes));
        return;
    }
    const auto hear = [this](SaveEnd end, const SavedRequests& saved) {
        if (end != SaveEnd::Done) return;
        const HWND window = m_hWnd;
        m_settled = saved.front().request.Row().Bytes(settings);
        Tell("저장되었습니다.");
        if (IsWindow(window) && !HasUnsaved()) DestroyWindow();  // false: a late answer, and the user has gone on
    };
    m_saving.Send({request}, hear, [userId = CString(m_user.userId.Text()), kept = CString(request.Row().Bytes(settings))] {
        SetResultQuestion(userId, kept);
    });
}
