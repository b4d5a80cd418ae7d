/*
 * Decides what a click on a lamp does and carries it out. The two ActionOn functions translate the
 * lines' states with FindLampCode and return a LampAction, which Do passes on to the telephone
 * line. An action without a deed means that the click has no effect.
 */
#include "phonedlg/blf/lampactions.h"

#include "phonedlg/blf/lampcodes.h"
#include "telephony/Lineport.h"

namespace {

bool IsOfPartner(const _ESBLFList& line) {
    return !line.sharedCompanyId.Text().IsEmpty();
}

// A partner company's lines can't be reached by their extensions.
CString NumberOf(const _ESBLFList& line) {
    return IsOfPartner(line) ? line.userId.Text() : line.extension.Text();
}

}  // namespace

LampAction ActionOnOwnLamp(const _ESBLFList& own) {
    const LampCode state = FindLampCode(own.state.Text());
    if (NumberOf(own).IsEmpty()) return {};
    if (state.canAnswer) return {LampDeed::Answer};
    if (state.canHangUp) return {LampDeed::HangUp};
    return {};
}

LampAction ActionOnLamp(const _ESBLFList& own, const _ESBLFList& clicked) {
    const LampCode ownState = FindLampCode(own.state.Text()), state = FindLampCode(clicked.state.Text());
    const CString number = NumberOf(clicked);
    if (number.IsEmpty()) return {};
    // Tested before TakesCalls, because a ringing line fails that test: with the own line at 0 and
    // the clicked one at 11, the call is picked up.
    if (ownState.canCall && state.canAnswer) return {LampDeed::PickUp, number};
    if (!state.TakesCalls()) return {};
    // A user at 12 who clicks a line at 0 hands his call over; at 21 he can neither hand over nor
    // call, so nothing happens.
    if (ownState.canHandOver) return {LampDeed::HandOver, number};
    if (!ownState.canCall) return {};
    // Extensions are dialled only if both lines allow it; otherwise the user id is the number.
    const bool reachesExtension = own.extensionDial == "1" && clicked.extensionDial == "1";
    return {LampDeed::Call, reachesExtension ? number : clicked.userId.Text()};
}

const char* NameOf(LampDeed deed) {
    switch (deed) {
        case LampDeed::Answer: return "전화받기";
        case LampDeed::HangUp: return "전화끊기";
        case LampDeed::Call: return "전화걸기";
        case LampDeed::PickUp: return "당겨받기";
        case LampDeed::HandOver: return "돌려주기";
        default: return "";
    }
}

void Do(const LampAction& action, const CString& userId, const CString& callKey) {
    switch (action.deed) {
        case LampDeed::Answer: return ZlAnswer(userId);
        case LampDeed::HangUp: return ZlHangUp(userId);
        case LampDeed::Call: return ZlClick2Call(userId, action.number, "", "", "", 1, 0, "");
        case LampDeed::PickUp: return ZlPickup(userId, action.number);
        case LampDeed::HandOver: return ZlTransfer(userId, action.number, callKey);
        default: return;
    }
}
