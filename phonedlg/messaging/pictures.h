#pragma once

#include "platform/text/CString.h"
#include "transactions/TrRecord.h"

#include <algorithm>
#include <cstdlib>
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

// As the store and the message lists keep them: their count is a text.
template <class Record>
MessagePictures PicturesOf(const Record& record) {
    MessagePictures pictures;
    for (int i = 0; i < std::clamp(std::atoi(record.imageCount.Text()), 0, mostPictures); ++i)
        if (const CString address = record.images[i].Text(); !address.IsEmpty()) pictures.push_back({"", address});
    return pictures;
}

CString WhyNotAttached(const CString& file);  // empty: it can be; it must be a JPEG that isn't too large
