/*
 * Shows the main user's speed-dial keys as lamps; a click calls, hangs up or writes a message.
 * Refresh asks the server for the list, and PlaceKeys sorts the reply into m_keys, where position
 * 1 has index 0. Take then changes isLit as events for that user's line arrive. Both end in Light,
 * which turns one entry of m_keys into a picture, a name and a tip, so a changed entry stays
 * unseen until Light is called for it.
 */
#include "phonedlg/blf/CESDialSubScrMain.h"

#include "phonedlg/blf/lampactions.h"
#include "phonedlg/frame/CESWrapperDlg.h"
#include "phonedlg/messaging/CVOVarezMsg.h"
#include "store/options/lamps.h"
#include "store/process.h"
#include "store/users.h"
#include "telephony/Lineport.h"
#include "transactions/busylamps.h"
#include "transactions/CallEvent.h"
#include "uibase/dialog/shown.h"
#include "uibase/messagebox/messages.h"

namespace {

constexpr int callOnly = 0, messageOnly = 1, callAndMessage = 2;  // what a key does, by the user's option

void WriteMessage(const _ESDialList& key) {
    OpenPhoneWindow<CVOVarezMsg>(GetMainID(),
                                 MessageDraft{.recipients = {{key.name.Text(), key.customerKey.Text(), key.number.Text()}}});
}

}  // namespace

CESDialSubScrMain::CESDialSubScrMain(PanelShape shape, int keys)
    : LampPage(Kind::SpeedDial, shape, keys), m_keys(static_cast<std::size_t>(Count())) {
    for (int i = 0; i < Count(); ++i) Light(i);
}

void CESDialSubScrMain::Refresh() {
    if (Count() == 0) return;
    const _ESUserInfo user = MainUser();
    TrRequest request(9208, tr9208::length, nullptr);
    request.Text(tr9208::mode, "1").Text(tr9208::companyId, user.companyId.Text()).Text(tr9208::userKey, user.userKey.Text());
    request.Text(tr9208::kind, "2");
    m_list.Ask(request, tr9208::next, GetMainID(), [this](const std::vector<TrReply>* blocks, const CString& why) {
        const bool hasNone = m_list.Refusal() && GetDialUseCnt(GetMainID()) == 0;  // a server may refuse an empty list
        if (!blocks && !hasNone) {
            ShowMessage(0, "단축다이얼을 불러오지 못했습니다.\n" + why, m_hWnd, "", MB_OK);
            return;
        }
        // Without blocks, PlaceKeys returns Count() blank keys, so m_keys keeps its size and keys
        // shown earlier are cleared.
        m_keys = PlaceKeys(blocks ? *blocks : std::vector<TrReply>(), Count());
        for (int i = 0; i < Count(); ++i) Light(i);
        if (onLoaded) onLoaded();
    });
}

void CESDialSubScrMain::Take(const TrReply& event) {
    const CallEvent call(event);
    if (call.line != GetMainID() || call.number.IsEmpty()) return;
    // The loop goes on after a match, because the same number may stand on several keys.
    for (int i = 0; i < Count(); ++i) {
        _ESDialList& key = m_keys[i];
        if (key.number != call.number) continue;
        key.isLit = !call.IsOver();  // the line may have other calls
        Light(i);
    }
}

void CESDialSubScrMain::Light(int index) {
    const _ESDialList& key = m_keys[index];
    const CString name = ShownName(key.name.Text()), number = ShownNumber(key.number.Text());
    const bool isEmpty = name.IsEmpty() && number.IsEmpty();
    Show(index, m_pictures[isEmpty ? "blf_key_empty" : key.isLit ? "blf_key_call" : "blf_key_standby"]);
    // The tip of an empty key must stay empty, since UsedPlaces counts by tips.
    Name(index, name.IsEmpty() ? number : name, isEmpty ? CString() : name + "\n" + number);
}

void CESDialSubScrMain::Click(int index) {
    // A copy, because m_keys may be replaced or relit while the menu is open; the deed then still
    // fits the text that the user chose.
    const _ESDialList key = m_keys[index];
    const CString number = key.number.Text();
    if (number.IsEmpty()) return;
    const char *const call = NameOf(key.isLit ? LampDeed::HangUp : LampDeed::Call), *const message = "문자발송";
    constexpr int oneClickAndMenu = 2;
    const int menu = GetBLFClickAction() == oneClickAndMenu ? GetDialPopupFlag(GetMainID()) : callOnly;
    // Without the menu option, menu is callOnly and Choose returns 0 at once. With both deeds
    // offered, 0 is the call and 1 the message; a lone message entry also returns 0, hence the
    // test of menu below.
    const int chosen = menu == callAndMessage ? Choose({call, message}) : Choose({menu == messageOnly ? message : call});
    if (chosen == none) return;
    if (menu == messageOnly || chosen == 1)
        WriteMessage(key);
    else if (key.isLit)
        ZlHangUpCallWith(GetMainID(), number);
    else
        ZlClick2Call(GetMainID(), number, "", "", "", 1, 0, "");
}

std::vector<_ESDialList> PlaceKeys(const std::vector<TrReply>& blocks, int places) {
    std::vector<_ESDialList> placed(static_cast<std::size_t>(places));
    for (const TrReply& block : blocks) {
        for (const TrRow& row : block.Rows(tr9208::keys)) {
            const _ESDialList key = ReadSpeedDialKey(row);
            // Positions count from 1: of 10 places, position 3 goes to index 2, while 0 and 11 are
            // dropped. If two rows name the same position, the later one wins.
            if (key.position >= 1 && key.position <= places) placed[key.position - 1] = key;
        }
    }
    return placed;
}
