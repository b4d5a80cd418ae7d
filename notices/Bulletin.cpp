#include "notices/Bulletin.h"

#include "notices/list/CESNoticeNormal.h"
#include "notices/list/CESNoticePop.h"
#include "notices/pages/CESNoticeAdv.h"
#include "notices/pages/CESNoticeHtml.h"
#include "notices/registration/CESNoticePush.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/dialog/rights.h"

namespace {

template <class Dialog>
int OpenForStaff() {
    if (!IsOperatorStaff()) return 0;
    OpenDialog<Dialog>();
    return 1;
}

}  // namespace

int ShowNoticePop(const char* packet) {
    CESNoticePop::Show(TrReply(packet));
    return 1;
}

int ShowNoticeNormal(int askedFor) {
    CESNoticeNormal::Open(askedFor != 0);
    return 1;
}

int ShowNoticeHtml(const char* notice) {
    OpenDialogQuietly<CESNoticeHtml>(HtmlNotice(TrRow({notice, static_cast<std::size_t>(tr9012::reply::notices.rowLength)})));
    return 1;
}

int ShowNoticePush() {
    return OpenForStaff<CESNoticePush>();
}

int ShowNoticeHtmlPush() {
    return OpenForStaff<CESNoticeAdv>();
}
