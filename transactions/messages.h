#pragma once

#include "store/records.h"
#include "transactions/TrRow.h"

constexpr int longestSms = 90;  // bytes; what is longer goes as an LMS

// Of a listed message
enum class SentAs : char { Sms = '1', Lms = '2', Mms = '3' };
enum class MessageState : char { Arrived = '0', Waits = '1', Failed = '2', Cancelled = '3' };
enum class SendingPhone : char { Desk = '0', Mobile = '1' };

namespace tr3017 {  // act on listed messages
constexpr int length = 159;
constexpr Field userKey{130, 11}, companyId{141, 11};
constexpr Field list{152, 1};    // '1' sent, '2' reserved
constexpr Field action{153, 1};  // '1' send again, '2' cancel, '3' edit: asks whether the text may still change
constexpr RowBlock messages{{154, 5}, 159, 20};
constexpr Field messageKey{0, 20};
namespace reply {
constexpr int length = 142;
constexpr Field list{130, 1}, action{131, 1}, done{132, 5}, refused{137, 5};
}  // namespace reply
}  // namespace tr3017

namespace tr3018 {  // how many points the company has left for messages
constexpr int length = 152;
constexpr Field userKey{130, 11}, companyId{141, 11};
namespace reply {
constexpr int length = 140;
constexpr Field points{130, 10};
}  // namespace reply
}  // namespace tr3018

namespace tr3019 {  // a message's whole text and images
constexpr int length = 212;
constexpr Field asker{88, 1};  // which of a window's lists; comes back
constexpr Field userKey{130, 11}, companyId{141, 11}, userId{152, 40}, messageKey{192, 20};
namespace reply {
constexpr int length = 2535;
constexpr Field messageKey{130, 20}, text{150, 2000}, imageCount{2150, 1}, firstImage{2151, 128};
}  // namespace reply
}  // namespace tr3019

namespace tr3031 {  // what was written to a number and came from it, in blocks, the newest message first
constexpr int length = 206;
constexpr NextBlock next{{130, 50}};
constexpr Field userKey{180, 11}, number{191, 15};
constexpr RowBlock messages{{180, 5}, 185, 139};
namespace message {
constexpr Field key{0, 20};
constexpr Field direction{20, 1};  // '0' sent, '1' received
constexpr Field text{21, 100}, textLength{121, 4}, date{125, 8}, time{133, 6};
}  // namespace message
}  // namespace tr3031

namespace tr3034 {  // what was written to a number and came from it: a page, the newest message first
constexpr int length = 182;
constexpr Field companyId{130, 11}, userKey{141, 11}, number{152, 15}, before{167, 15};
namespace reply {
constexpr int length = 148;
constexpr RowBlock messages{{145, 3}, 148, 251};
}  // namespace reply
namespace message {
constexpr Field key{0, 20};
constexpr Field hasMore{20, 1};  // '1': the rest comes with tr3019
constexpr Field userName{32, 40}, sentAt{112, 14}, text{142, 100}, result{243, 6};
constexpr CodeField<SentAs> kind{141};
constexpr Field isFromPeer{249, 1};
constexpr Field isOnWebOnly{250, 1};  // its pictures: the picture server doesn't have them
}  // namespace message
}  // namespace tr3034

namespace tr3035 {  // whom the user has written to lately
constexpr int length = 152;
constexpr Field companyId{130, 11}, userKey{141, 11};
namespace reply {
constexpr int length = 144;
constexpr RowBlock contacts{{141, 3}, 144, 87};
}  // namespace reply
namespace contact {
constexpr Field number{0, 20}, name{20, 40}, customerKey{60, 11}, writtenAt{71, 16};
}
}  // namespace tr3035

namespace tr3025 {  // what the result codes of messages mean
constexpr int length = 180;
constexpr NextBlock next{{130, 50}, NextBlock::More::IfOne};
constexpr RowBlock codes{{180, 2}, 182, 134};
constexpr Field code{0, 6}, meaning{6, 128};
}  // namespace tr3025

namespace tr3026 {  // who has refused messages, and when
constexpr int length = 233;
constexpr NextBlock next{{130, 50}};
constexpr Field userKey{180, 11}, companyId{191, 11}, from{202, 8}, to{210, 8}, number{218, 15};
namespace reply {
constexpr int length = 201;
constexpr Field total{196, 5};
constexpr RowBlock refusals{{191, 5}, 201, 77};
}  // namespace reply
namespace refusal {
constexpr Field date{0, 8}, time{8, 6}, number{14, 15}, releasedDate{29, 8};
constexpr Field state{44, 1};  // '1' refused, '0' released
constexpr Field releasedBy{45, 21}, key{66, 11};
}  // namespace refusal
}  // namespace tr3026

namespace tr3038 {  // a refusal released; the reply has no data
constexpr int length = 164;
constexpr Field companyId{130, 11}, userKey{141, 11}, state{152, 1}, refusalKey{153, 11};
}  // namespace tr3038

namespace tr3030 {  // numbers that refuse messages
constexpr int length = 191;
constexpr NextBlock next{{130, 49}};
constexpr Field companyId{180, 11};
constexpr RowBlock numbers{{180, 3}, 183, 20};
constexpr Field number{0, 20};
}  // namespace tr3030

namespace tr3023 {  // send a message
constexpr int length = 6872;
constexpr Field moreBatches{88, 1};
constexpr Field userKey{130, 11}, companyId{141, 11}, storedKey{152, 20}, kind{172, 1}, sender{173, 20};
constexpr Field when{193, 1};  // 'Y' reserved, 'N' now, 'C' a reserved message changes
constexpr Field reservedTime{194, 14}, textLength{208, 4}, text{212, 2000};
constexpr RowBlock recipients{{2212, 2}, 2600, 356, 12};
constexpr Field automatic{2214, 1}, imageCount{2215, 1}, firstImage{2216, 128};
namespace recipient {
constexpr Field name{0, 40}, customerKey{40, 11}, number{51, 20}, position{71, 5};
constexpr Field details[] = {{76, 80}, {156, 20}, {176, 40}, {216, 40}, {256, 20}, {276, 20}, {296, 20}, {316, 20}, {336, 20}};
}  // namespace recipient
namespace reply {
constexpr int length = 165;
constexpr Field smsPoints{130, 11}, lmsPoints{141, 11}, mmsPoints{152, 11};  // hundredths
constexpr RowBlock results{{163, 2}, 165, 101};
}  // namespace reply
namespace result {
constexpr Field code{0, 4}, number{24, 20}, position{44, 5}, kind{49, 1}, name{50, 40}, customerKey{90, 11};
}
}  // namespace tr3023

namespace tr3024 {  // a page of the sent, reserved or received messages
constexpr int length = 251;
constexpr Field asker{88, 1};  // comes back
constexpr Field userKey{130, 11}, companyId{141, 11}, userId{152, 40}, pageSize{192, 3}, page{195, 5};
constexpr Field list{200, 1};  // 'S' sent, 'A' reserved, 'R' received
constexpr Field from{201, 8}, to{209, 8}, status{217, 1}, kind{218, 1}, reservation{219, 1}, sender{220, 15}, recipient{235, 15};
constexpr Field phoneKind{250, 1};
namespace reply {
constexpr int length = 166;
constexpr Field list{130, 1}, total{131, 5}, smsCount{141, 5}, lmsCount{146, 5}, mmsCount{151, 5}, reservedCount{156, 5};
constexpr Field cancelledCount{161, 5};
constexpr RowBlock messages{{136, 5}, 166, 320};
}  // namespace reply
namespace message {
constexpr Field customerKey{0, 11}, receivedDate{12, 8}, receivedTime{20, 6}, recipient{26, 20}, text{46, 100}, key{146, 20};
constexpr Field hasMore{166, 1};  // '1': the rest comes with tr3019
constexpr Field sentDate{167, 8}, sentTime{175, 6}, customerName{182, 40}, result{223, 6};
constexpr CodeField<SentAs> kind{181};
constexpr CodeField<MessageState> status{222};
constexpr CodeField<SendingPhone> phoneKind{319};
constexpr Field senderName{229, 41}, registeredDate{270, 8}, registeredTime{278, 6}, reservedDate{284, 8}, reservedTime{292, 6};
constexpr Field reservation{298, 1}, sender{299, 20};
}  // namespace message
}  // namespace tr3024

namespace tr3003 {  // the user's message templates
constexpr int length = 271;
constexpr Field companyId{130, 11}, userId{141, 40}, title{231, 40};
constexpr Field nextKey{181, 50}, replysNextKey{130, 50};  // the next block's request gives back the key of the last reply
constexpr RowBlock templates{{180, 5}, 185, 2437};
namespace row {
constexpr Field key{0, 11}, kind{11, 1}, title{12, 40}, text{52, 2000}, imageCount{2052, 1}, firstImage{2053, 128};
}
}  // namespace tr3003

namespace tr3004 {  // make, change or delete a template
constexpr int length = 2619;
constexpr Field companyId{130, 11}, userId{141, 40}, key{181, 11};
constexpr Field action{192, 1};  // '1' make, '2' change, '3' delete
constexpr Field kind{193, 1}, title{194, 40}, text{234, 2000}, imageCount{2234, 1}, firstImage{2235, 128};
namespace reply {
constexpr int length = 192;
constexpr Field key{181, 11};
}  // namespace reply
}  // namespace tr3004

namespace tr3011 {  // the company's line for refusing advertisements
constexpr int length = 262;
constexpr Field companyId{130, 11}, userId{141, 40};
constexpr Field mode{181, 1};  // '0' read, '1' save
constexpr Field name{182, 20}, internetNumber{202, 20}, refusalNumber{222, 20}, localNumber{242, 20};
namespace reply {
constexpr int length = 211;
constexpr Field mode{130, 1}, name{131, 20}, internetNumber{151, 20}, refusalNumber{171, 20}, localNumber{191, 20};
}  // namespace reply
}  // namespace tr3011

_tagESTemplate ReadRefusalLine(const TrRow& reply);
