#pragma once

#include "store/records.h"

#include <vector>

// When calls are forwarded to a number, and whether that was so when last asked.
class ForwardSchedule {
public:
    void Set(const char* number, const std::vector<_ESFWDExceptInfo>& windows);
    // From and to the text that the settings file keeps: "2,900,1800;".
    void SetFromText(const char* number, const CString& windows);
    CString WindowsText() const;

    const CString& Number();  // forgotten when there is no window
    const std::vector<_ESFWDExceptInfo>& Windows() const { return m_windows; }

    int Change(int weekday, int time);  // 2 begun, 1 ended, 0 neither
    const CString& StoredNumber() const { return m_number; }

private:
    enum class State { Unknown, Outside, Inside };

    CString m_number;
    std::vector<_ESFWDExceptInfo> m_windows;
    State m_state = State::Unknown;
};
