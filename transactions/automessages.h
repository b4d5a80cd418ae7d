#pragma once

#include "store/records.h"
#include "transactions/layout.h"

class TrReply;
class TrRow;

namespace tr3029 {  // the message after a call: a user's settings; the reply has the same fields
constexpr int length = 4610;
constexpr Field mode{130, 1};  // '1' load, '2' save, '3' delete
constexpr Field companyId{131, 11}, ownerNumber{142, 20}, userKey{162, 11};
constexpr Field settings{173, 4437};  // all that follow
constexpr CodeField<ChosenCalls> direction{173};
constexpr CodeField<CallMoment> moment{174};
constexpr CodeField<Confirmation> confirm{175};
constexpr CodeField<MissedCalls> missedCalls{176};
constexpr CodeField<Usage> advertisement{204};
constexpr Field weekdays{177, 7}, from{184, 6}, to{190, 6}, repeatDays{196, 4}, dailyLimit{200, 4}, imageCount{205, 1},
    firstImage{206, 128};
constexpr Field sender{590, 20}, text{610, 4000};
}  // namespace tr3029

namespace tr3045 {  // the message after a call was handed back: a user's settings; the reply has the same fields
constexpr int length = 4222;
constexpr Field mode{130, 1};  // as tr3029
constexpr Field companyId{131, 11}, ownerNumber{142, 20}, userKey{162, 11};
constexpr CodeField<Confirmation> confirm{173};
constexpr Field weekdays{174, 7}, from{181, 6}, to{187, 6}, repeatDays{193, 4}, dailyLimit{197, 4}, sender{201, 20};
constexpr Field always{221, 1};  // '1'
constexpr Field handBackText{222, 2000}, receiveText{2222, 2000};
}  // namespace tr3045

// Of tr3029 and tr3045. Who has never saved any gets a refusal, or a record that is nobody's.
bool HasAutoMessages(const TrReply& reply, const CString& userKey);

// What a good reply says, or what was saved, as the store keeps it.
_ESAutoLetterInfo ReadAutoLetter(const TrRow& settings);
_ESBLFAutoLetterInfo ReadHandBackLetter(const TrRow& settings);
