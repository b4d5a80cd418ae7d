#include "phonedlg/webevents/weblink.h"

#include "common/CLibWriteLog.h"
#include "common/days.h"
#include "common/formatting.h"
#include "common/sitesettings.h"
#include "phonedlg/webevents/CESWebLinkDlg.h"
#include "phonedlg/webevents/hiddenrequests.h"
#include "platform/system/shell.h"
#include "store/options/recording.h"
#include "store/recordcodes.h"
#include "store/users.h"
#include "transactions/events.h"
#include "transactions/TrReply.h"

#include <cstdlib>

namespace {

constexpr const char* unknown = "null";
constexpr int patience = 3;  // seconds

CString OrUnknown(const CString& value) {
    return value.IsEmpty() ? CString(unknown) : value;
}

CString NowText() {
    const SYSTEMTIME now = GetLocalTime();
    return WriteDay(now) + CString::Formatted("%02d%02d%02d", now.wHour, now.wMinute, now.wSecond);
}

CString CompanyOfUser() {
    const _ESUserInfo user = CurrentUser();
    return user.companyId.Text();
}

CString ExtensionOf(const CString& userId) {
    const _ESUserInfo user = UserWithId(userId);
    const CString extension = user.lineNumber.Text().Trim();
    const bool isShort = !extension.IsEmpty() && extension.GetLength() < 4;
    return isShort ? CString::Formatted("%04d", std::atoi(extension)) : OrUnknown(extension);
}

// The customers of this dealer are told all that is known of a call.
bool IsOfSpecialDealer() {
    const CString dealer = GetSiteSetting(SiteSetting::DealerCode);
    return !dealer.IsEmpty() && GetSalesResp(GetMainID()) == dealer;
}

// target: a web address or a form.
template <class Target>
void TellEverything(Target& target, const WebLinkCall& call) {
    target.With("loginid", call.loginid).With("telno", call.telno).With("gen", call.gen).With("rid", call.userid);
    target.With("companyid", call.companyid).With("callstat", call.callstat).With("isdial", call.isdial);
    target.With("ringtime", call.ringtime).With("begintime", call.begintime).With("endtime", call.endtime);
    target.With("inexten", call.inexten).With("calllogid", call.calllogid).With("recfilename", call.recfilename);
}

template <class Target>
void TellCaller(Target& target, const WebLinkCall& call) {
    target.With("telno", call.telno).With("teltime", call.teltime).With("gen", call.gen).With("userid", call.userid);
}

void AddChatKey(WebRequest& request) {
    constexpr std::pair<SiteSetting, SiteSetting> webhooks[] = {{SiteSetting::ChatAddress, SiteSetting::ChatKey},
                                                                {SiteSetting::ChatTestAddress, SiteSetting::ChatTestKey}};
    for (const auto& [address, key] : webhooks)
        if (!request.address.IsEmpty() && request.address == GetSiteSetting(address))
            request.headers.push_back("x-api-key: " + GetSiteSetting(key));
}

WebRequest Post(const CString& page, const WebLinkCall& call) {
    WebForm form;
    if (IsOfSpecialDealer()) {
        TellEverything(form, call);
    } else {
        form.With("loginid", call.loginid);
        TellCaller(form, call);
    }
    WebRequest request = PostForm(page, form);
    if (IsOfSpecialDealer()) AddChatKey(request);
    return request;
}

CString AddressFor(const _ESWebLinkInfo& settings, const WebLinkCall& call) {
    WebAddress address(TypedAddress(settings.url.Text()));
    if (!IsOfSpecialDealer()) {
        TellCaller(address, call);
    } else if (settings.platform == LinkPlatform::Browser) {
        address.With("telno", call.telno).With("teltime", call.teltime).With("gen", call.gen).With("rid", call.userid);
        address.With("companyid", call.companyid);
    } else {
        TellEverything(address, call);
    }
    return CString(address);
}

}  // namespace

WebLinkCall WebLinkCall::From(const _ESWebLinkInfo& settings, const TrReply& event) {
    const auto text = [&](Field field) { return OrUnknown(event.Text(field).Trim()); };
    return {.telno = text(tr0901::otherNumber),
            .teltime = NowText(),
            .gen = settings.companyNumber.Text(),
            .userid = text(tr0901::userId),
            .loginid = OrUnknown(event.UserId()),
            .companyid = CompanyOfUser(),
            .callstat = text(tr0901::state),
            .isdial = event.Text(tr0901::dialled),
            .ringtime = text(tr0901::ringTime),
            .begintime = text(tr0901::beginTime),
            .endtime = text(tr0901::endTime),
            .inexten = ExtensionOf(event.Text(tr0901::userId)),
            .calllogid = text(tr0901::callKey),
            .recfilename = text(tr0901::recording)};
}

WebLinkCall WebLinkCall::FromRecording(const _ESWebLinkInfo& settings, const CString& upload) {
    std::vector<CString> parts;
    SplitString(upload, "|", parts);
    const auto value = [&](const char* key) {
        for (const CString& part : parts)
            if (part.Find(CString(key) + "=") == 0) return OrUnknown(part.Mid(part.Find('=') + 1).Trim());
        return CString(unknown);
    };
    return {.telno = value("telno"),
            .teltime = "",
            .gen = settings.companyNumber.Text(),
            .userid = unknown,
            .loginid = value("loginid"),
            .companyid = CompanyOfUser(),
            .callstat = "91",
            .isdial = unknown,
            .ringtime = unknown,
            .begintime = unknown,
            .endtime = unknown,
            .inexten = unknown,
            .calllogid = unknown,
            .recfilename = value("recfilename")};
}

WebRequest WebLinkRequest(const _ESWebLinkInfo& settings, const WebLinkCall& call) {
    const bool isInAddress = settings.platform == LinkPlatform::Browser || settings.method == LinkMethod::Get;
    WebRequest request = isInAddress ? Get(AddressFor(settings, call)) : Post(TypedAddress(settings.url.Text()), call);
    request.seconds = patience;
    return request;
}

void TellWebLink(const _ESWebLinkInfo& settings, const WebLinkCall& call) {
    WebRequest request = WebLinkRequest(settings, call);
    WRITE_LOG(PhoneLog(), 3, "[szUrl] : %s    [szPost] : %s", request.address.GetString(), request.body.c_str());
    const bool hasWindow = settings.platform == LinkPlatform::NewWindow || settings.platform == LinkPlatform::KeptWindow;
    const bool isDirect = request.isPost && IsOfSpecialDealer();
    if (hasWindow && !isDirect && CESWebLinkDlg::Show(settings, request)) return;
    if (request.isPost || settings.platform == LinkPlatform::DataOnly)
        SendHidden(std::move(request), [](const WebReply& reply) {
            WRITE_LOG(PhoneLog(), 1, "Told the web link: %d %s", reply.status, reply.error.GetString());
        });
    else
        OpenWebPage(request.address);
}
