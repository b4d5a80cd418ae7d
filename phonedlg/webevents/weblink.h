#pragma once

#include "store/records.h"
#include "web/requests.h"

class TrReply;

// What the company's web address is told of a call.
struct WebLinkCall {
    CString telno, teltime, gen, userid, loginid, companyid, callstat, isdial, ringtime, begintime, endtime, inexten, calllogid,
        recfilename;

    static WebLinkCall From(const _ESWebLinkInfo& settings, const TrReply& event);  // tr0901
    // "loginid=...|telno=...|recfilename=..."
    static WebLinkCall FromRecording(const _ESWebLinkInfo& settings, const CString& upload);
};

WebRequest WebLinkRequest(const _ESWebLinkInfo& settings, const WebLinkCall& call);

// Opens the address in the browser, or tells it unseen, as the settings want it.
void TellWebLink(const _ESWebLinkInfo& settings, const WebLinkCall& call);
