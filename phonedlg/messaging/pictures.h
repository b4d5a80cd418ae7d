#pragma once

#include "platform/text/CString.h"
#include "transactions/TrRecord.h"

#include <vector>

// A picture of a message: a file here, and where the picture server keeps it. One of the two may still be missing.
struct MessagePicture {
    CString file{}, address{};
    bool isOfTemplate = false;  // it came with a template, and leaves with it
    bool operator==(const MessagePicture&) const = default;
};
// In their order, at most this many. None is ever empty, so that no place stands free between them.
using MessagePictures = std::vector<MessagePicture>;
constexpr int mostPictures = 3;

// The count and the addresses of a record, which follow each other.
void WritePictures(TrWriter& record, Field count, Field firstAddress, const MessagePictures& pictures);
MessagePictures ReadPictures(const TrRow& record, Field count, Field firstAddress);

CString WhyNotAttached(const CString& file);  // empty: it can be; it must be a JPEG that isn't too large
