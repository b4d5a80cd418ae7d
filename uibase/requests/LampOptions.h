#pragma once

#include "common/FixedText.h"
#include "transactions/TrRequest.h"

#include <array>

// What all of the busy-lamp panel does, as its user has chosen. Its place isn't among it: that is the panel's own.
struct LampOptions {
    FixedText<1> firstPage;    // 0 lines, 1 speed-dial keys, 2: it opens only when asked for
    FixedText<1> clickAction;  // 0 on a double click, 1 on one click, 2 the same with a menu
    bool isOnTop;
    // It comes forward with the user's own calls, with everybody's, and with the main window; brings that along; closes with it.
    std::array<bool, 5> links;

    static LampOptions Kept();                    // in the store
    static LampOptions Read(const TrRow& saved);  // of tr3039; what it leaves blank is as the store has it
    void Keep() const;
    void Write(TrRequest& request) const;
    CString Links() const;  // as tr3039 has them
};
