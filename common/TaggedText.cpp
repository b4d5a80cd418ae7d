#include "common/TaggedText.h"

#include "common/formatting.h"

#include <algorithm>

TaggedText::TaggedText(const CString& text) {
    std::vector<CString> pairs;
    SplitString(text, "|", pairs);
    for (const CString& pair : pairs) {
        const int colon = pair.Find(':');
        if (colon > 0) m_pairs.push_back({pair.Left(colon), pair.Mid(colon + 1)});
    }
}

TaggedText& TaggedText::Set(const char* tag, const CString& value) {
    CString kept = value;
    kept.Replace('|', ' ');
    m_pairs.push_back({tag, kept});
    return *this;
}

CString TaggedText::operator[](const char* tag) const {
    const auto found = std::ranges::find_if(m_pairs, [&](const Pair& pair) { return pair.tag == tag; });
    return found == m_pairs.end() ? CString() : found->value;
}

CString TaggedText::Text() const {
    CString text;
    for (const Pair& pair : m_pairs) text += (text.IsEmpty() ? "" : "|") + pair.tag + ":" + pair.value;
    return text;
}
