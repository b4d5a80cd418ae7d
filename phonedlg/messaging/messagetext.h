#pragma once

#include "store/records.h"

#include <optional>

// What a message's text becomes on its way out, and what kind of message that is.

enum class MessageKind { Sms = 1, Lms, Mms };  // as the server numbers them
const char* NameOf(MessageKind kind);

constexpr int longestMessage = 2000;

int CountBytes(CString text);  // a line break is one
MessageKind KindOf(const CString& text, bool hasPictures);

// What the law asks of an advertisement: who sends it, and where it can be refused. Both may be unknown.
struct Advertiser {
    CString name, refusalNumber;
};
Advertiser GetAdvertiser(const CString& userId);

// The text of a sent advertisement as it was typed. None: the message isn't an advertisement of this advertiser.
std::optional<CString> WithoutAdvertisement(const CString& sent, const Advertiser& advertiser);

struct ComposedMessage {
    CString text{};   // as it is sent
    CString fault{};  // why it can't be sent; empty: it can
    int length = 0;   // in bytes
};
// With an advertiser the message becomes an advertisement.
ComposedMessage ComposeMessage(const CString& typed, const Advertiser* advertiser, const _ESUserInfo& sender);
