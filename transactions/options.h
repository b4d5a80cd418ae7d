#pragma once

#include "platform/text/CString.h"
#include "store/recordcodes.h"
#include "transactions/layout.h"

namespace tr2007 {  // a user's basic options; the reply has the same fields
constexpr int length = 216;
constexpr Field mark{129, 1};  // always 'z'
constexpr Field companyId{130, 11}, userId{141, 40};
constexpr Field mode{181, 1};      // '1' read, '2' save
constexpr Field options{182, 34};  // all of them
constexpr Field firstScreen{182, 1}, receptionPopupPosition{183, 20}, cidOrderView{204, 1};
constexpr CodeField<AlertedCalls> cidPopup{203};
constexpr Field receptionDelayTime{205, 2}, animationBanner{207, 1}, receptionSize{208, 1}, clientAutoPopup{209, 1};
constexpr Field letterPopupPosition{210, 1}, letterDelayTime{211, 2}, openNewScreen{213, 1}, customerTab{214, 1},
    messageWindow{215, 1};
}  // namespace tr2007

// Where the server's word puts the window that tells a call, as the store counts the places. The right bottom corner is the usual
// one.
inline short PopupPositionCode(const CString& position) {
    if (position == "LeftnBottom") return 2;
    if (position == "RightnTop") return 3;
    if (position == "LeftnTop") return 4;
    if (position == "Center") return 5;
    return 0;
}

namespace tr3036 {  // a user's options for recording and for the pop-up; the reply has the same fields
constexpr int length = 358;
constexpr Field mode{130, 1};  // '1' read, '2' save
constexpr Field companyId{131, 11}, userKey{142, 11}, userId{153, 40}, recordManual{193, 1};
constexpr Field recordPart{194, 1};  // '1' whole calls, '2' parts
constexpr Field recordIo{195, 1}, recordPath{196, 128}, popupTitle{324, 1}, popupMovable{325, 1}, alwaysOnTop{326, 1};
constexpr Field zeros{327, 30};
constexpr CodeField<RecordingPlace> listenType{357};
constexpr Field options{193, 165};  // all of them
}  // namespace tr3036
