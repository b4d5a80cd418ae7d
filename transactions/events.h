#pragma once

#include "transactions/layout.h"

namespace tr0901 {  // a line's call begins, is answered or ends; 0999 and 0998 have the same fields
constexpr int length = 820;
constexpr Field companyId{119, 10};
constexpr Field phase{130, 1};  // 'R' rings, 'L' connected, 'O' over
constexpr Field otherNumber{211, 20}, date{231, 8}, time{239, 6}, userId{245, 40}, callKey{387, 20}, customerCount{407, 2};
constexpr Field state{415, 2};
constexpr Field lastMessage{428, 8}, messagesSent{436, 4}, refusesMessages{460, 1};  // to this number, and today: automatic ones
constexpr Field ringTime{461, 14}, beginTime{475, 14}, endTime{489, 14}, dialled{503, 1};
constexpr Field recording{504, 100}, status{604, 5}, customerKey{809, 11};
}  // namespace tr0901

namespace tr0903 {  // a message came in
constexpr int length = 377;
constexpr Field userId{152, 40}, senderName{203, 20}, sender{223, 20}, text{243, 80}, date{323, 8}, time{331, 6};
constexpr Field receiver{337, 20}, messageKey{357, 20};
}  // namespace tr0903
