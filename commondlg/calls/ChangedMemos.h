#pragma once

#include "uibase/requests/Saving.h"

// Memos of calls that are about to be saved. A colleague may have written one since it was shown: the user then decides whose
// stays.
class ChangedMemos {
public:
    struct Memo {
        CString callKey, day;  // of the call
        CString shown, typed;
    };
    using Listener = std::function<void(const std::vector<Memo>& toSave)>;  // not heard when there is none

    ChangedMemos(CESBaseDlgEx& window, Saving& saving) : m_window(window), m_saving(saving) {}

    void Check(std::vector<Memo> memos, Listener listener);

private:
    void CheckNext();

    CESBaseDlgEx& m_window;
    Saving& m_saving;
    std::vector<Memo> m_toCheck, m_toSave;
    Listener m_listener;
};
