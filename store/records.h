#pragma once

#include "common/Code.h"
#include "common/FixedText.h"
#include "platform/types.h"
#include "store/recordcodes.h"

// Records that the server, the store and the windows hand to each other whole: their offsets are fixed.
// Flags are single characters.

struct _ESUserInfo {  // a logged-in user
    std::uint32_t size = 312;
    FixedText<11> userKey;
    FixedText<11> companyId;
    FixedText<20> name;
    FixedText<1> firstScreen;
    FixedText<10> unused47;
    FixedText<40> userId;  // what every option of the store is kept under
    FixedText<20> webPassword;
    FixedText<34> receptionPopupPosition;
    FixedText<20> lineNumber;
    FixedText<1> cidPopup;
    FixedText<3> unused172;
    FixedText<1> cidOrderView;
    FixedText<3> unused176;
    FixedText<11> receptionDelayTime;
    FixedText<20> senderNumber;
    FixedText<1> animationBanner;
    FixedText<3> unused211;
    FixedText<1> receptionSize;
    FixedText<1> unused215;
    FixedText<1> clientAutoPopup;
    FixedText<3> unused217;
    FixedText<1> letterPopupPosition;
    FixedText<1> unused221;
    FixedText<11> letterDelayTime;
    Code<LineProduct> phoneType;
    FixedText<78> unused234;
};
static_assert(sizeof(_ESUserInfo) == 312);

struct _ESAccntMng {  // a line of the company: a registered sender number
    FixedText<11> userKey;
    FixedText<20> name;
    FixedText<40> userId;
    FixedText<20> password;
    FixedText<20> contact;
    FixedText<20> extension;
    FixedText<20> lineNumber;
};
static_assert(sizeof(_ESAccntMng) == 151);

struct _ESGroupMng {  // a group of customers
    FixedText<10> code;
    FixedText<50> name;
    FixedText<10> customers;
    FixedText<11> unused70;
};
static_assert(sizeof(_ESGroupMng) == 81);

struct _ESResultMng {  // a call result
    FixedText<11> sequence;
    FixedText<5> code;
    FixedText<30> name;
};
static_assert(sizeof(_ESResultMng) == 46);

struct _tagESTemplate {  // an entry of a list of numbers or texts
    FixedText<1> unused0;
    FixedText<1> flag;
    FixedText<99> first;
    FixedText<99> second;
    FixedText<99> third;
    FixedText<1> news;  // for the main window, in place of an entry
    static constexpr const char* pointsHaveChanged = "9";
};
static_assert(sizeof(_tagESTemplate) == 300);

struct _ESBLFList {  // a busy-lamp line
    FixedText<11> userKey;
    FixedText<40> userId;
    FixedText<1> extensionDial;
    FixedText<20> name;
    FixedText<20> extension;
    FixedText<2> state;
    FixedText<5> status;
    FixedText<11> sharedCompanyId;
    std::int32_t sequence = 0;
};
static_assert(sizeof(_ESBLFList) == 116);

struct _ESDialList {  // a speed-dial key
    FixedText<40> name;
    FixedText<20> number;
    FixedText<20> customerKey;  // or a third text
    std::int32_t position = 0;  // from 1
    std::int32_t isLit = 0;
};
static_assert(sizeof(_ESDialList) == 88);

struct MessageResendRow {  // a message as the window that writes one begins with it
    FixedText<1> unused0{"0"};
    FixedText<40> name;
    FixedText<20> customerKey;
    FixedText<20> number;
    FixedText<2000> text;
    FixedText<1> imageCount;
    FixedText<128> images[3];
};
static_assert(sizeof(MessageResendRow) == 2466);

struct ReservedCallRequest {  // a call to be reserved, as the window for that begins with it
    FixedText<2> unused0;
    FixedText<99> customerName;
    FixedText<99> memo;
    FixedText<99> number;
    FixedText<1> unused299;
};
static_assert(sizeof(ReservedCallRequest) == 300);

struct _ESFWDExceptInfo {  // when calls are forwarded; times are HHMM as a number, a later start than end runs past midnight
    int weekday = 0;       // Sunday is 0
    int from = 0;
    int to = 0;
};

struct _ESCallUniqueMng {  // what the telephony wrapper remembers of one line's call
    CString texts[3];
};

struct _ESAutoLetterInfo {  // messages sent by themselves after a call
    Code<AutoMessages> state;
    FixedText<20> ownerNumber;
    Code<ChosenCalls> direction;
    Code<CallMoment> moment;
    Code<Confirmation> confirm;
    Code<MissedCalls> missedCalls;
    FixedText<7> weekdays;  // Monday first
    FixedText<4> from;
    FixedText<4> to;
    FixedText<4> repeatDays;
    FixedText<4> dailyLimit;
    Code<Usage> advertisement;
    FixedText<4000> text;
    FixedText<20> senderNumber;
    FixedText<1> imageCount;
    FixedText<128> images[3];
    FixedText<1> callDirection;
    FixedText<1> callState;
    FixedText<11> customerKey;
    FixedText<20> customerNumber;
};
static_assert(sizeof(_ESAutoLetterInfo) == 4487);

struct _ESBLFAutoLetterInfo {  // messages sent when a call is handed back
    Code<AutoMessages> state;
    FixedText<20> ownerNumber;
    Code<Confirmation> confirm;
    FixedText<7> weekdays;
    FixedText<4> from;
    FixedText<4> to;
    FixedText<4> repeatDays;
    FixedText<4> dailyLimit;
    FixedText<2000> handBackText;
    FixedText<2000> receiveText;
    FixedText<20> senderNumber;
    FixedText<11> unused4065;
    FixedText<20> customerNumber;
};
static_assert(sizeof(_ESBLFAutoLetterInfo) == 4096);

struct _ESAutoPavletInfo {  // the web page pushed to a caller
    Code<Usage> state;
    FixedText<20> lineNumber;
    FixedText<200> url;
    Code<ChosenCalls> direction;
    Code<CallMoment> moment;
    Code<Confirmation> confirm;
    Code<Unconfirmed> unconfirmed;
    Code<MissedCalls> missedCalls;
    FixedText<7> weekdays;
    FixedText<6> from;
    FixedText<6> to;
    FixedText<8> kept245;
    FixedText<40> unused253;
    FixedText<14> applied;
    FixedText<14> modified;
    FixedText<14> cancelled;
    FixedText<1> callDirection;
    FixedText<12> unused336;
};
static_assert(sizeof(_ESAutoPavletInfo) == 348);

struct _ESWebLinkInfo {  // the web address called on call events
    Code<Usage> state;
    FixedText<11> userKey;
    FixedText<20> companyNumber;
    FixedText<40> userId;
    Code<LinkMethod> method;
    Code<LinkPlatform> platform;
    FixedText<5> width;
    FixedText<5> height;
    FixedText<5> x;
    FixedText<5> y;
    Code<LinkPosition> position;
    FixedText<10> kept95;
    FixedText<40> kept105;
    FixedText<200> url;
    FixedText<14> applied;
    FixedText<14> modified;
    FixedText<14> cancelled;
};
static_assert(sizeof(_ESWebLinkInfo) == 387);
