#pragma once

#include <compare>
#include <cstdarg>
#include <string>
#include <string_view>

// Text as bytes of the system's code page (CP949); every length and position counts bytes.
class CString {
public:
    CString() = default;
    CString(const char* text) : m_text(text ? text : "") {}
    CString(const char* bytes, int length) : m_text(bytes, static_cast<std::size_t>(length < 0 ? 0 : length)) {}
    CString(char character, int count) : m_text(static_cast<std::size_t>(count < 0 ? 0 : count), character) {}
    CString(std::string text) : m_text(std::move(text)) {}
    explicit CString(std::string_view text) : m_text(text) {}

    operator const char*() const { return m_text.c_str(); }
    const char* GetString() const { return m_text.c_str(); }
    const std::string& Text() const { return m_text; }

    int GetLength() const { return static_cast<int>(m_text.size()); }
    bool IsEmpty() const { return m_text.empty(); }
    void Empty() { m_text.clear(); }
    char operator[](int index) const { return m_text[index]; }
    void SetAt(int index, char character) { m_text.at(static_cast<std::size_t>(index)) = character; }

    // Parts outside the text are left out.
    CString Left(int count) const;
    CString Right(int count) const;
    CString Mid(int first) const;
    CString Mid(int first, int count) const;

    int Find(const char* part, int start = 0) const;  // -1 when missing
    int Find(char character, int start = 0) const;
    int ReverseFind(char character) const;
    int FindOneOf(const char* characters) const;

    int Replace(const char* old, const char* replacement);  // how many
    int Replace(char old, char replacement);
    int Remove(char character);
    int Insert(int index, const char* text);
    int Delete(int index, int count = 1);

    CString& Trim();  // blanks, tabs and line ends
    CString& TrimLeft();
    CString& TrimRight();
    CString& TrimLeft(char character);
    CString& TrimRight(char character);
    CString& MakeUpper();  // ASCII letters; double-byte characters stay whole
    CString& MakeLower();

    int Compare(const char* other) const;
    int CompareNoCase(const char* other) const;

    [[gnu::format(printf, 2, 3)]] void Format(const char* format, ...);
    [[gnu::format(printf, 2, 3)]] void AppendFormat(const char* format, ...);
    [[gnu::format(printf, 1, 2)]] static CString Formatted(const char* format, ...);

    CString& operator+=(const CString& other) {
        m_text += other.m_text;
        return *this;
    }
    CString& operator+=(const char* other) {
        if (other) m_text += other;
        return *this;
    }
    CString& operator+=(char character) {
        m_text += character;
        return *this;
    }

    friend CString operator+(const CString& a, const CString& b) { return CString(a.m_text + b.m_text); }
    friend CString operator+(const CString& a, const char* b) { return CString(a.m_text + (b ? b : "")); }
    friend CString operator+(const char* a, const CString& b) { return CString((a ? a : "") + b.m_text); }
    friend CString operator+(const CString& a, char b) { return CString(a.m_text + b); }
    friend bool operator==(const CString& a, const CString& b) { return a.m_text == b.m_text; }
    friend bool operator==(const CString& a, const char* b) { return a.m_text == (b ? b : ""); }
    friend std::strong_ordering operator<=>(const CString& a, const CString& b) { return a.m_text <=> b.m_text; }

private:
    std::string m_text;
};
