#include "phonedlg/forwarding/forwarding.h"

#include "store/numbers.h"
#include "telephony/Lineport.h"

bool ForwardCalls(const CString& userId, const CString& number) {
    const bool isPossible = ZlTakesRequests(userId);
    ZlSetForward(userId, number.IsEmpty() ? "0" : "1", number.IsEmpty() ? "" : "0", number, "", "", "");
    return isPossible;
}

void FollowForwardingTimes(const CString& userId) {
    if (!ZlTakesRequests(userId)) return;
    enum { WindowEnded = 1, WindowBegun = 2 };
    CString number;
    const int change = GetFWDExceptIsChange(userId, number);
    if (change == WindowEnded) ForwardCalls(userId, number);
    if (change == WindowBegun) ForwardCalls(userId, "");
}
