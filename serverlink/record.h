#pragma once

#include <span>
#include <string>
#include <string_view>

// The records that go between us and the operator's server: text in fixed-width fields, filled up with blanks, without a
// terminator.

// Where a value stands in a record or in a row of it.
struct Field {
    int offset = 0;
    int width = 0;

    // The same field of the n-th group, when equal groups of fields follow each other.
    constexpr Field InGroup(int n, int groupLength) const { return {offset + n * groupLength, width}; }
};

// The head of every record.
namespace trheader {

constexpr Field length{0, 4}, kind{12, 4}, bodyLength{50, 4}, zeros{54, 9};
constexpr Field result{63, 6};  // of a reply: zeros, or its data is an error text
constexpr Field code{69, 4};    // which transaction
constexpr Field flag{73, 1};
constexpr Field more{74, 1};      // of a reply: another block follows
constexpr Field followUp{75, 1};  // of a request: '1' asks for that block
constexpr Field replyTo{76, 12};  // the window that the reply goes to
constexpr Field tag{88, 3};       // comes back with the reply as it was sent
constexpr Field clientAddress{91, 15}, userId{107, 11};

constexpr int size = 130;  // data begins here
constexpr Field errorText{130, 128};
constexpr int longestRecord = 7168;

constexpr int keepAliveLength = 50;  // has only the first half of the head; a record of a text has the text there
constexpr int shortestRecord = 5;

}  // namespace trheader

// What the server tells unasked.
namespace trevent {

constexpr int first = 901, last = 999;
constexpr int call = 901, reservedCall = 902, message = 903, loginElsewhere = 905, notice = 906, otherLineChanged = 998, otherCall = 999;

}  // namespace trevent

// The record that asks whether the other side is still there ("POLL"), or says that one is ("POOK").
std::string KeepAliveRecord(const char* kind);

// What goes between us and the telephone exchange, in the same frame: a TaggedText.
constexpr const char* lineKind = "LINE";
std::string LineRecord(const std::string& text);
std::string_view LineText(std::string_view record);  // empty when it is another kind of record

// The first of several records that follow each other; it is taken off them.
std::span<char> TakeRecord(std::span<char>& records);
