#include "telephony/Lineport.h"

#include "platform/system/dialogs.h"

namespace {

void Refuse() {
    AfxMessageBox("전화 기능은 아직 준비되지 않았습니다.", MB_ICONINFORMATION);
}

}  // namespace

void ZlLogin(const char*) {}
void ZlLogout(const char*) {}
void DestroyLineport() {}

void ZlClick2Call(const char*, const char*, const char*, const char*, const char*, int, int, const char*) {
    Refuse();
}

void ZlAnswer(const char*) {
    Refuse();
}

void ZlHangUp(const char*) {
    Refuse();
}

void ZlHold(const char*) {
    Refuse();
}

void ZlUnhold(const char*) {
    Refuse();
}

void ZlPickup(const char*, const char*) {
    Refuse();
}

void ZlTransfer(const char*, const char*) {
    Refuse();
}

int ZlIsCalling(const char*) {
    return 0;
}

void ZlSetForward(const char*, const char*, const char*, const char*, const char*, const char*, const char*) {
    Refuse();
}

void ZlRedirectConference(const char*, const char*) {
    Refuse();
}

void ZlInviteConference(const char*, const char*, const char*) {
    Refuse();
}

void ShowAlertCalling(const TrReply&) {}
