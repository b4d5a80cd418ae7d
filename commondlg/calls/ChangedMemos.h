#pragma once

#include "uibase/requests/LatestData.h"

// Memos of calls that are about to be saved. A colleague may have written one since it was shown: the user then decides whose
// stays.
class ChangedMemos {
public:
    struct Memo {
        CString callKey, day;  // of the call
        CString shown, typed;
    };
    using Listener = std::function<void(const std::vector<Memo>& toSave)>;  // not heard when there is none

    explicit ChangedMemos(CESBaseDlgEx& window) : m_window(window), m_latest(window) {}

    void Check(std::vector<Memo> memos, Listener listener);
    void End() { m_latest.End(); }

private:
    void CheckNext();

    CESBaseDlgEx& m_window;
    LatestData m_latest;
    std::vector<Memo> m_toCheck, m_toSave;
    Listener m_listener;
};
