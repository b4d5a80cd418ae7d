#pragma once

#include "transactions/layout.h"

// The advertisement in the main window.

namespace tr0003 {  // the address behind it; the reply has no data
constexpr int length = 235;
constexpr Field kind{130, 1};  // always 2
constexpr Field userKey{131, 11}, companyId{142, 11}, mark{153, 1}, hasPicture{154, 1}, address{155, 80};
}  // namespace tr0003

namespace tr0132 {  // a piece of its picture
constexpr int length = 1011;
constexpr Field position{130, 10};  // behind this piece; of the reply: where the next one begins
constexpr Field kind{140, 11}, mark{160, 1}, name{161, 48}, folder{209, 20}, sameFolder{229, 20}, fileSize{249, 9}, count{265, 5};
constexpr Field bytes{271, 740};
namespace reply {
constexpr int length = 140;
}
}  // namespace tr0132
