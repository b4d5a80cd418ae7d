#include "uibase/messagebox/messages.h"

#include "uibase/dialog/opendialogs.h"
#include "uibase/messagebox/CESMessageBox.h"

namespace {

CString ServiceNotice(UINT service) {
    const auto notice = [](const char* name, int blanks) {
        return "★Pelta 서비스안내" + CString(' ', 16) + "\r\n\r\n" + name + CString(' ', blanks) +
               "\r\n사용고객에게만 제공되고 있습니다.\r\n\r\n고객센터 1577-3129" + CString(' ', 16) + "\r\n";
    };
    switch (service) {
        case DialService: return notice("'전화걸기'는 Zlq+인터넷전화", 6);
        case HangUpService: return notice("'전화끊기'는 Zlq+인터넷전화", 6);
        case HoldService: return notice("'통화보류'는 Zlq+인터넷전화", 6);
        case ForwardService: return notice("'착신전환'은 Zlq+인터넷전화", 6);
        case ThreePartyService: return notice("'3자통화'는 Zlq+인터넷전화", 7);
        case PartialRecordingService: break;
        default: return "Zl통신사 이용 시 사용가능합니다.";
    }
    return "★Pelta 서비스안내" + CString(' ', 30) +
           "\r\n\r\n'부분녹취'는 Zlq+인터넷전화(고급형 센트릭스)\r\n부가서비스(자동 녹취)" + CString(' ', 27) +
           "\r\n사용고객에게만 제공되고 있습니다." + CString(' ', 13) + "\r\n\r\n고객센터 1577-3129" + CString(' ', 29) + "\r\n";
}

}  // namespace

int ShowMessage(int modal, const char* text, HWND parent, const char* caption, UINT type) {
    CWnd* over = IsWindow(parent) ? CWnd::FromHandle(parent) : nullptr;
    if (modal) return CESMessageBox(over, text, caption, type).DoModal();
    OpenDialog<CESMessageBox>(over, text, caption, type);
    return 0;
}

int ShowMessageBox(const char* text, const char* caption, UINT type) {
    return ShowMessage(1, text, nullptr, caption, type);
}

void ShowMessageFreeBox(const char* text, UINT type) {
    ShowMessage(0, text, nullptr, nullptr, type);
}

int ShowMessageTapewise(UINT service, HWND parent, const char* caption, UINT type) {
    return ShowMessage(1, ServiceNotice(service), parent, caption, type);
}
