/*
 * Reads a workbook's records one by one from a view of bytes that must outlive the reader. Next
 * moves to a record and drops what was left unread, while the Take methods consume its data and
 * pass into Continue records through HasMore. Reading past the end yields zeros or shorter texts.
 */
#include "documents/BiffReader.h"

#include "platform/text/codepage.h"

#include <glib.h>

#include <algorithm>
#include <memory>
#include <vector>

namespace {

constexpr std::size_t headSize = 4;

std::uint16_t NumberAt(std::string_view bytes, std::size_t place) {
    // Without the unsigned casts a byte from 0x80 up could turn negative and spoil the result; 09
    // 08 gives 0x0809.
    return static_cast<std::uint16_t>(static_cast<unsigned char>(bytes[place]) | static_cast<unsigned char>(bytes[place + 1]) << 8);
}

CString TextOf(const std::vector<gunichar2>& characters) {
    if (characters.empty()) return {};
    const std::unique_ptr<char, decltype(&g_free)> text(
        g_utf16_to_utf8(characters.data(), static_cast<glong>(characters.size()), nullptr, nullptr, nullptr), &g_free);
    // The conversion gives null for broken UTF-16, such as half a surrogate pair, and the text is
    // then empty.
    return text ? CString(Cp949FromUtf8(text.get())) : CString();
}

}  // namespace

bool BiffReader::Next() {
    if (m_following.size() < headSize) return false;
    m_kind = static_cast<Biff>(NumberAt(m_following, 0));
    TakeRecord();
    return true;
}

void BiffReader::TakeRecord() {
    // substr stops at the end of the bytes, so a stated length that is too large only shortens the
    // record.
    m_data = m_following.substr(headSize, NumberAt(m_following, 2));
    m_following.remove_prefix(headSize + m_data.size());
}

bool BiffReader::HasMore() {
    // A loop, since a Continue record may itself be empty. m_kind stays that of the record it
    // continues.
    while (m_data.empty() && m_following.size() >= headSize && static_cast<Biff>(NumberAt(m_following, 0)) == Biff::Continue)
        TakeRecord();
    return !m_data.empty();
}

std::uint8_t BiffReader::TakeByte() {
    if (!HasMore()) return 0;
    const auto byte = static_cast<std::uint8_t>(m_data.front());
    m_data.remove_prefix(1);
    return byte;
}

void BiffReader::Skip(std::size_t bytes) {
    while (bytes > 0 && HasMore()) {
        const std::size_t here = std::min(bytes, m_data.size());
        m_data.remove_prefix(here);
        bytes -= here;
    }
}

// Behind the characters stand their fonts and how they are pronounced.
CString BiffReader::TakeText(std::size_t length) {
    if (m_texts == Texts::Bytes) {
        const std::string_view bytes = m_data.substr(0, length);
        m_data.remove_prefix(bytes.size());
        return Cp949FromUtf8(Utf8FromCp949(bytes)).c_str();
    }
    constexpr std::uint8_t wide = 1, hasPronunciation = 4, hasFonts = 8;
    constexpr std::size_t fontSize = 4;
    std::uint8_t form = TakeByte();
    const std::size_t fonts = form & hasFonts ? Take<std::uint16_t>() : 0;
    const std::size_t pronunciation = form & hasPronunciation ? Take<std::uint32_t>() : 0;
    std::vector<gunichar2> characters;
    while (characters.size() < length) {
        // Asked before HasMore, which may already fill m_data from the next record. There a new
        // form byte comes first, so the character width can change within a text.
        const bool isFurtherRecord = m_data.empty();
        if (!HasMore()) break;
        if (isFurtherRecord) form = TakeByte();
        characters.push_back(form & wide ? Take<std::uint16_t>() : TakeByte());
    }
    // 3 fonts and 10 bytes of pronunciation make 22 bytes to pass over.
    Skip(fonts * fontSize + pronunciation);
    return TextOf(characters);
}
