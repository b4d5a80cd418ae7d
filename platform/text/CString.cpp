#include "platform/text/CString.h"

#include "platform/text/codepage.h"

#include <algorithm>
#include <cstdio>
#include <cstring>

namespace {

constexpr const char* blanks = " \t\r\n\v\f";

std::size_t Clamp(int position, std::size_t length) {
    return position < 0 ? 0 : std::min(static_cast<std::size_t>(position), length);
}

int Position(std::size_t found) {
    return found == std::string::npos ? -1 : static_cast<int>(found);
}

// Like std::string::find, but never in the middle of a double-byte character.
std::size_t FindWhole(const std::string& text, std::string_view part, std::size_t start) {
    std::size_t found = text.find(part, start);
    while (found != std::string::npos && SplitsCharacter(text, found)) found = text.find(part, found + 1);
    return found;
}

template <class Change>
void ForEachLetter(std::string& text, Change change) {
    for (std::size_t at = 0; at < text.size();) {
        const int length = CharacterLength(text, at);
        if (length == 1) text[at] = change(text[at]);
        at += static_cast<std::size_t>(length);
    }
}

char Upper(char letter) {
    return letter >= 'a' && letter <= 'z' ? static_cast<char>(letter - 'a' + 'A') : letter;
}
char Lower(char letter) {
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter;
}

void AppendFormatted(std::string& text, const char* format, va_list arguments) {
    va_list again;
    va_copy(again, arguments);
    const int length = std::vsnprintf(nullptr, 0, format, arguments);
    if (length > 0) {
        const std::size_t old = text.size();
        text.resize(old + static_cast<std::size_t>(length) + 1);
        std::vsnprintf(text.data() + old, static_cast<std::size_t>(length) + 1, format, again);
        text.pop_back();
    }
    va_end(again);
}

}  // namespace

CString CString::Left(int count) const {
    return CString(m_text.substr(0, Clamp(count, m_text.size())));
}

CString CString::Right(int count) const {
    return CString(m_text.substr(m_text.size() - Clamp(count, m_text.size())));
}

CString CString::Mid(int first) const {
    return CString(m_text.substr(Clamp(first, m_text.size())));
}

CString CString::Mid(int first, int count) const {
    const std::size_t start = Clamp(first, m_text.size());
    return CString(m_text.substr(start, Clamp(count, m_text.size() - start)));
}

int CString::Find(const char* part, int start) const {
    if (!part || start > GetLength()) return -1;
    return Position(FindWhole(m_text, part, Clamp(start, m_text.size())));
}

int CString::Find(char character, int start) const {
    return Position(FindWhole(m_text, std::string_view(&character, 1), Clamp(start, m_text.size())));
}

int CString::ReverseFind(char character) const {
    std::size_t found = m_text.rfind(character);
    while (found != std::string::npos && SplitsCharacter(m_text, found))
        found = found == 0 ? std::string::npos : m_text.rfind(character, found - 1);
    return Position(found);
}

int CString::FindOneOf(const char* characters) const {
    if (!characters) return -1;
    const std::string_view set(characters);
    for (std::size_t at = 0; at < m_text.size();) {
        const auto length = static_cast<std::size_t>(CharacterLength(m_text, at));
        const std::string_view character(m_text.data() + at, length);
        for (std::size_t i = 0; i < set.size(); i += static_cast<std::size_t>(CharacterLength(set, i)))
            if (set.substr(i, static_cast<std::size_t>(CharacterLength(set, i))) == character) return static_cast<int>(at);
        at += length;
    }
    return -1;
}

int CString::Replace(const char* old, const char* replacement) {
    if (!old || !*old) return 0;
    const std::string_view from(old), to(replacement ? replacement : "");
    std::string result;
    std::size_t copied = 0;
    int count = 0;
    for (std::size_t found = FindWhole(m_text, from, 0); found != std::string::npos; found = FindWhole(m_text, from, copied)) {
        result.append(m_text, copied, found - copied).append(to);
        copied = found + from.size();
        ++count;
    }
    if (count) m_text = result.append(m_text, copied);
    return count;
}

int CString::Replace(char old, char replacement) {
    int count = 0;
    ForEachLetter(m_text, [&](char letter) {
        if (letter != old) return letter;
        ++count;
        return replacement;
    });
    return count;
}

int CString::Remove(char character) {
    const char text[2] = {character, 0};
    return Replace(text, "");
}

int CString::Insert(int index, const char* text) {
    if (text) m_text.insert(Clamp(index, m_text.size()), text);
    return GetLength();
}

int CString::Delete(int index, int count) {
    const std::size_t start = Clamp(index, m_text.size());
    m_text.erase(start, Clamp(count, m_text.size() - start));
    return GetLength();
}

CString& CString::Trim() {
    return TrimRight().TrimLeft();
}

CString& CString::TrimLeft() {
    m_text.erase(0, m_text.find_first_not_of(blanks));
    return *this;
}

CString& CString::TrimRight() {
    m_text.erase(m_text.find_last_not_of(blanks) + 1);
    return *this;
}

CString& CString::TrimLeft(char character) {
    m_text.erase(0, m_text.find_first_not_of(character));
    return *this;
}

CString& CString::TrimRight(char character) {
    while (!m_text.empty() && m_text.back() == character && !SplitsCharacter(m_text, m_text.size() - 1)) m_text.pop_back();
    return *this;
}

CString& CString::MakeUpper() {
    ForEachLetter(m_text, Upper);
    return *this;
}

CString& CString::MakeLower() {
    ForEachLetter(m_text, Lower);
    return *this;
}

int CString::Compare(const char* other) const {
    return std::strcmp(m_text.c_str(), other ? other : "");
}

int CString::CompareNoCase(const char* other) const {
    return CString(*this).MakeLower().Compare(CString(other).MakeLower());
}

void CString::Format(const char* format, ...) {
    std::string text;  // the old text may be among the arguments
    va_list arguments;
    va_start(arguments, format);
    AppendFormatted(text, format, arguments);
    va_end(arguments);
    m_text = std::move(text);
}

void CString::AppendFormat(const char* format, ...) {
    std::string text;
    va_list arguments;
    va_start(arguments, format);
    AppendFormatted(text, format, arguments);
    va_end(arguments);
    m_text += text;
}

CString CString::Formatted(const char* format, ...) {
    std::string text;
    va_list arguments;
    va_start(arguments, format);
    AppendFormatted(text, format, arguments);
    va_end(arguments);
    return CString(std::move(text));
}
