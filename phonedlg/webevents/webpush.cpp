#include "phonedlg/webevents/webpush.h"

#include "common/CLibWriteLog.h"
#include "phonedlg/webevents/CESPavletConfirm.h"
#include "phonedlg/webevents/hiddenrequests.h"
#include "store/Ledgerbase.h"
#include "uibase/dialog/opendialogs.h"

#include <utility>

namespace {

// Lines of two products may get the page again and again during a call.
bool IsRepeated(const CString& key) {
    constexpr int ucc = 5, ucd = 6;
    static CString last;
    const int product = GetPhoneType(GetMainID());
    return product != ucc && product != ucd && std::exchange(last, key) == key;
}

}  // namespace

bool PushWebPage(const PushedCall& call) {
    constexpr const char *inUse = "0", *asksBefore = "1", *sendsUnanswered = "0";
    _ESAutoPavletInfo settings;
    GetAutoPavletInfo(GetCurrentID(), settings);
    if (!(settings.state == inUse) || call.number == GetCurrentID()) return false;
    if (const CString why = WhyNotPushed(settings, call); !why.IsEmpty()) {
        WRITE_LOG(PhoneLog(), 1, "No page: %s", why.Text().c_str());
        return false;
    }
    if (!IsMomentToPush(settings, call) || IsRepeated(call.key)) return true;
    const CString address = PushAddress(settings, call);
    if (settings.confirm == asksBefore)
        OpenDialogQuietly<CESPavletConfirm>(address, settings.skipUnconfirmed == sendsUnanswered);
    else
        SendWebPage(address);
    return true;
}

void SendWebPage(const CString& address) {
    SendHidden(Get(address), [](const WebReply& reply) {
        WRITE_LOG(PhoneLog(), 1, "Asked for the page: %d %s", reply.status, reply.error.Text().c_str());
    });
}
