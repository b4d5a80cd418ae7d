/*
 * Builds records and takes them apart by the length in their first four characters. A keep-alive
 * is 50 characters of head; a LINE record is the same head with text behind it and the length
 * rewritten, so 20 bytes of text give 70.
 */
#include "serverlink/record.h"

#include "common/fields.h"

std::string KeepAliveRecord(const char* kind) {
    // The length and eight blanks make 12 characters, which puts the kind at its offset, 12.
    std::string record = "0050        ";
    record.append(kind).resize(trheader::keepAliveLength, ' ');
    return record;
}

std::string LineRecord(const std::string& text) {
    std::string record = KeepAliveRecord(lineKind) + text;
    SetIntField(record.data(), static_cast<int>(record.size()), trheader::length.width);
    return record;
}

std::string_view LineText(std::string_view record) {
    const bool isLine = record.size() > trheader::keepAliveLength && record.substr(trheader::kind.offset).starts_with(lineKind);
    return isLine ? record.substr(trheader::keepAliveLength) : std::string_view();
}

// Needs a whole record in front, since first and subspan do not check the length.
std::span<char> TakeRecord(std::span<char>& records) {
    const auto length = static_cast<std::size_t>(GetIntField(records.data(), trheader::length.width));
    const std::span<char> first = records.first(length);
    records = records.subspan(length);
    return first;
}
