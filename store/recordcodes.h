#pragma once

#include "common/FixedText.h"

#include <type_traits>

// What the letters in the fields of the records mean.

enum class LineProduct : char {  // _ESUserInfo::phoneType, and wherever the server tells of a line
    None = '0',
    Centrex = '1',
    ImsCentrex = '2',
    Dcs = '3',
    Ucc = '5',
    Ucd = '6',
    SkBroadband = '7',
    SamsungWyz = '8',
    Kt = '9',
    Ended = 'X'
};

// What is sent by itself on calls. The state of messages is told by other letters than that of the web page and the web link.
enum class AutoMessages : char { NeverSet = ' ', Off = '0', InUse = '1' };
enum class Usage : char { InUse = '0', Off = '1' };
enum class SentOn : char { OutgoingCalls = '0', IncomingCalls = '1', AllCalls = '2' };
enum class SentWhen : char { Rings = '0', Connected = '1', Over = '2' };
enum class Confirmation : char { NotNeeded = '0', Needed = '1' };
enum class Unconfirmed : char { Sent = '0', Skipped = '1' };
enum class MissedCalls : char { Told = '0', Skipped = '1' };

enum class LinkMethod : char { Get = '1', Post = '2' };
enum class LinkPlatform : char { Browser = '1', NewWindow = '2', KeptWindow = '3', DataOnly = '4' };
enum class LinkPosition : char { Own = '0', TopLeft = '1', TopRight = '2', Centre = '3', BottomLeft = '4', BottomRight = '5' };

template <class Code>
requires std::is_enum_v<Code>
bool operator==(const FixedText<1>& field, Code code) {
    return field.bytes[0] == static_cast<char>(code);
}

template <class Code>
FixedText<1> Coded(Code code) {
    FixedText<1> field;
    field.bytes[0] = static_cast<char>(code);
    return field;
}
