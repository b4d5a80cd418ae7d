#include "platform/text/codepage.h"

#include "platform/inside/text/qtext.h"

#include <iconv.h>

#include <algorithm>
#include <stdexcept>
#include <vector>

namespace {

constexpr int firstLead = 0x81, lastLead = 0xFE, firstTrail = 0x41, lastTrail = 0xFE;
constexpr int trails = lastTrail - firstTrail + 1;

bool IsTrailByte(char byte) {
    const auto value = static_cast<unsigned char>(byte);
    return (value >= 'A' && value <= 'Z') || (value >= 'a' && value <= 'z') || (value >= 0x81 && value <= lastTrail);
}

// Both directions, told once by the C library; 0 where the code page has no character.
class CodePage {
public:
    static const CodePage& Get() {
        static const CodePage page;
        return page;
    }

    char16_t Character(char lead, char trail) const {
        return m_characters[Index(static_cast<unsigned char>(lead), static_cast<unsigned char>(trail))];
    }
    // Lead byte above, trail byte below.
    std::uint16_t Bytes(char16_t character) const { return m_bytes[character]; }

private:
    CodePage() : m_characters((lastLead - firstLead + 1) * trails), m_bytes(0x10000) {
        const iconv_t converter = iconv_open("UTF-16LE", "CP949");
        if (converter == reinterpret_cast<iconv_t>(-1)) throw std::runtime_error("The C library's table of CP949 is missing.");
        for (int lead = firstLead; lead <= lastLead; ++lead)
            for (int trail = firstTrail; trail <= lastTrail; ++trail) Learn(converter, lead, trail);
        iconv_close(converter);
    }

    void Learn(iconv_t converter, int lead, int trail) {
        char bytes[2] = {static_cast<char>(lead), static_cast<char>(trail)};
        if (!IsTrailByte(bytes[1])) return;
        char16_t character = 0;
        char *from = bytes, *to = reinterpret_cast<char*>(&character);
        std::size_t fromLeft = sizeof bytes, toLeft = sizeof character;
        if (iconv(converter, &from, &fromLeft, &to, &toLeft) != 0 || fromLeft != 0 || toLeft != 0) {
            iconv(converter, nullptr, nullptr, nullptr, nullptr);
            return;
        }
        m_characters[Index(lead, trail)] = character;
        if (m_bytes[character] == 0) m_bytes[character] = static_cast<std::uint16_t>(lead << 8 | trail);
    }

    static int Index(int lead, int trail) { return (lead - firstLead) * trails + trail - firstTrail; }

    std::vector<char16_t> m_characters;
    std::vector<std::uint16_t> m_bytes;
};

bool IsAscii(std::string_view text) {
    for (const char byte : text)
        if (byte & 0x80) return false;
    return true;
}

// Some systems take the syllables in the names of files apart into letters, which the code page lacks.
QString WithWholeSyllables(const QString& text) {
    const auto isLetter = [](QChar character) { return character.unicode() >= 0x1100 && character.unicode() < 0x1200; };
    return std::any_of(text.begin(), text.end(), isLetter) ? text.normalized(QString::NormalizationForm_C) : text;
}

}  // namespace

QString QtFromCp949(std::string_view text) {
    if (IsAscii(text)) return QString::fromLatin1(text.data(), static_cast<qsizetype>(text.size()));
    const CodePage& page = CodePage::Get();
    QString result(static_cast<qsizetype>(text.size()), Qt::Uninitialized);
    QChar* to = result.data();
    for (std::size_t at = 0; at < text.size();) {
        const char byte = text[at];
        if (!(byte & 0x80)) {
            *to++ = QLatin1Char(byte);
            ++at;
        } else if (CharacterLength(text, at) == 2) {
            const char16_t character = page.Character(byte, text[at + 1]);
            *to++ = character ? QChar(character) : QChar('?');
            at += 2;
        } else {
            if (!(IsLeadByte(byte) && at + 1 == text.size())) *to++ = QChar('?');
            ++at;
        }
    }
    result.truncate(to - result.constData());
    return result;
}

std::string Cp949FromQt(const QString& text) {
    const CodePage& page = CodePage::Get();
    std::string result;
    result.reserve(static_cast<std::size_t>(text.size()) * 2);
    for (const QChar character : text) {
        const char16_t unit = character.unicode();
        if (unit < 0x80) {
            result += static_cast<char>(unit);
        } else if (const std::uint16_t bytes = page.Bytes(unit)) {
            result += static_cast<char>(bytes >> 8);
            result += static_cast<char>(bytes & 0xFF);
        } else if (!character.isLowSurrogate()) {
            result += character.isSpace() ? ' ' : '?';
        }
    }
    return result;
}

std::string Utf8FromCp949(std::string_view text) {
    return IsAscii(text) ? std::string(text) : QtFromCp949(text).toStdString();
}

std::u16string Utf16FromCp949(std::string_view text) {
    return QtFromCp949(text).toStdU16String();
}

std::string Cp949FromUtf8(std::string_view text) {
    if (IsAscii(text)) return std::string(text);
    return Cp949FromQt(WithWholeSyllables(QString::fromUtf8(text.data(), static_cast<qsizetype>(text.size()))));
}

bool IsLeadByte(char byte) {
    const auto value = static_cast<unsigned char>(byte);
    return value >= firstLead && value <= lastLead;
}

int CharacterLength(std::string_view text, std::size_t position) {
    if (position >= text.size()) return 0;
    return IsLeadByte(text[position]) && position + 1 < text.size() && IsTrailByte(text[position + 1]) ? 2 : 1;
}

std::string_view WholeCharacters(std::string_view text, std::size_t bytes) {
    if (bytes >= text.size()) return text;
    return text.substr(0, SplitsCharacter(text, bytes) ? bytes - 1 : bytes);
}

bool SplitsCharacter(std::string_view text, std::size_t position) {
    if (position == 0 || position >= text.size() || !IsTrailByte(text[position])) return false;
    // A byte that can't lead ends a character; from there the lead bytes go in pairs.
    std::size_t start = position;
    while (start > 0 && IsLeadByte(text[start - 1])) --start;
    return (position - start) % 2 == 1;
}
