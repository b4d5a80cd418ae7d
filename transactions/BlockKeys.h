#pragma once

#include "transactions/TrReply.h"

#include <set>

// What the blocks of one list have been asked by. A server that says for ever that more follows is asked no more: a key counts
// once, a blank one never, and no list has more than 5,000 blocks.
class BlockKeys {
public:
    // Of a reply that says that more follows. False: the list can't be had whole.
    bool Take(const NextBlock& next, const TrReply& reply) {
        const CString key = reply.Text(next.key);
        if (key.IsEmpty() || m_keys.size() == most || !m_keys.insert(key).second) return false;
        m_last = key;
        return true;
    }
    bool TakeUnasked() { return m_keys.size() < most && m_keys.insert(CString::Formatted("%zu", m_keys.size())).second; }
    void GiveBack() { m_keys.erase(m_last); }  // that block didn't come, and may be asked for again
    void Clear() { m_keys.clear(); }

private:
    static constexpr std::size_t most = 5000;

    std::set<CString> m_keys;
    CString m_last;
};

constexpr const char* listIsIncomplete = "목록을 끝까지 불러오지 못했습니다.";
