/*
 * Turns the byte stream into whole records, answers POLL with POOK, and hands on what remains as
 * one string for each read. When Read returns, at the end of the stream or after an impossible
 * length, StreamSocket breaks the connection and reports the loss.
 */
#include "serverlink/RecordSocket.h"

#include "serverlink/RecordBuffer.h"

#include <algorithm>
#include <string_view>

namespace {

std::string_view Kind(std::string_view record) {
    // Clamped, because substr throws when the offset lies past the end, and a record may have only
    // 5 characters.
    return record.substr(std::min<std::size_t>(trheader::kind.offset, record.size()), trheader::kind.width);
}

}  // namespace

bool RecordSocket::SendKeepAlive(const char* kind) {
    return Send(KeepAliveRecord(kind).data(), trheader::keepAliveLength);
}

void RecordSocket::Read() {
    RecordBuffer buffer;
    while (!buffer.HasLostFrame()) {
        const std::size_t length = Receive(buffer.Room());
        if (length == 0) break;
        buffer.Add(length);

        std::string records;
        while (const auto record = buffer.Next()) {
            const std::string_view kind = Kind(*record);
            if (kind == "POLL") SendKeepAlive("POOK");
            if (kind == "POLL" || kind == "POOK" || kind == "STOK") continue;
            records += *record;
        }
        if (!records.empty()) m_received(std::move(records));
    }
}
