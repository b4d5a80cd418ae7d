#pragma once

#include "platform/text/CString.h"

#include <algorithm>
#include <deque>

// The last texts that came, to know one that comes again.
class RecentTexts {
public:
    explicit RecentTexts(std::size_t most) : m_most(most) {}

    bool Add(const CString& text) {  // false: it is there already
        if (std::ranges::find(m_texts, text) != m_texts.end()) return false;
        m_texts.push_back(text);
        if (m_texts.size() > m_most) m_texts.pop_front();
        return true;
    }

private:
    const std::size_t m_most;
    std::deque<CString> m_texts;
};
