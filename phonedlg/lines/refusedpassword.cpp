#include "phonedlg/lines/refusedpassword.h"

#include "common/sitesettings.h"
#include "platform/system/shell.h"
#include "store/recordcodes.h"
#include "store/users.h"
#include "uibase/messagebox/messages.h"

namespace {

const char* ProductOf(const char* userId) {
    switch (UserWithId(userId).phoneType) {
        case LineProduct::Centrex: return "사용 상품 : 고급형센트릭스 교환기      ";
        case LineProduct::ImsCentrex: return "사용 상품 : IMS센트릭스 교환기         ";
        default: return "";
    }
}

}  // namespace

void TellRefusedPassword() {
    static bool isTelling = false;  // the exchange may refuse several lines of the user
    if (isTelling) return;
    isTelling = true;
    CString text;
    for (const char* line : {"접속끊김 원인 : 교환기 비밀번호 불일치 ", ProductOf(GetMainID()),
                             "조치 사항 : 비밀번호 변경 or 초기화    ", "", "비밀번호변경 도움말을 보시겠습니까?   "})
        text += CString(line) + "\r\n";
    const bool wantsHelp = ShowMessage(1, text, nullptr, "", MB_YESNO) == IDYES;
    isTelling = false;
    if (wantsHelp) OpenWebPage(GetSiteSetting(SiteSetting::ExchangePasswordPage));
}
