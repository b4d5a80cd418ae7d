#include "phonedlg/webevents/webpush.h"

#include "common/CLibWriteLog.h"
#include "common/RecentTexts.h"
#include "phonedlg/webevents/CESPavletConfirm.h"
#include "phonedlg/webevents/hiddenrequests.h"
#include "store/automatic.h"
#include "store/recordcodes.h"
#include "store/users.h"
#include "uibase/dialog/opendialogs.h"

#include <utility>

namespace {

// The other party gets the page once in a call, but for lines of two products.
bool IsRepeated(const PushedCall& call) {
    static CString last;
    static RecentTexts pushed(200);
    const LineProduct product = UserWithId(GetMainID()).phoneType;
    if (product == LineProduct::Ucc || product == LineProduct::Ucd) return false;
    if (call.isOfDeskPhone) return std::exchange(last, call.number) == call.number;  // the telephone doesn't say which call it is
    return !call.key.IsEmpty() && !pushed.Add(call.line + "/" + call.key);
}

void LogPush(const _ESAutoPavletInfo& settings, const CString& result) {
    WRITE_LOG(PhoneLog(), 3, "파블렛자동발송 - %s", PushLogText(settings, result).GetString());
}

}  // namespace

bool PushWebPage(const PushedCall& call) {
    _ESAutoPavletInfo settings;
    GetAutoPavletInfo(call.line, settings);
    if (settings.state != Usage::InUse || call.number == call.line) return false;
    if (const CString why = WhyNotPushed(settings, call); !why.IsEmpty()) {
        LogPush(settings, why);
        return false;
    }
    if (!IsMomentToPush(settings, call) || IsRepeated(call)) return true;
    const CString address = PushAddress(settings, call);
    if (settings.confirm == Confirmation::Needed)
        OpenDialogQuietly<CESPavletConfirm>(settings, address);
    else
        SendWebPage(settings, address);
    return true;
}

void SendWebPage(const _ESAutoPavletInfo& settings, const CString& address) {
    LogPush(settings, address);
    SendHidden(Get(address), [](const WebReply& reply) {
        WRITE_LOG(PhoneLog(), 1, "Asked for the page: %d %s", reply.status, reply.error.Text().c_str());
    });
}
