#include "serverlink/record.h"

#include "common/fields.h"

std::string KeepAliveRecord(const char* kind) {
    std::string record = "0050        ";
    record.append(kind).resize(trheader::keepAliveLength, ' ');
    return record;
}

std::span<char> TakeRecord(std::span<char>& records) {
    const auto length = static_cast<std::size_t>(GetIntField(records.data(), trheader::length.width));
    const std::span<char> first = records.first(length);
    records = records.subspan(length);
    return first;
}
