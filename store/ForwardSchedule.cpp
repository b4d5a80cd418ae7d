#include "store/ForwardSchedule.h"

#include "common/formatting.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int saturday = 6, day = 10'000;

bool Covers(const _ESFWDExceptInfo& window, int weekday, int time) {
    const bool overnight = window.from >= window.to;
    if (overnight && window.weekday == saturday && weekday == 0) weekday = saturday + 1;
    const int now = weekday * day + time;
    const int lastDay = overnight ? window.weekday + 1 : window.weekday;
    return now >= window.weekday * day + window.from && now <= lastDay * day + window.to;
}

}  // namespace

void ForwardSchedule::Set(const char* number, const std::vector<_ESFWDExceptInfo>& windows) {
    m_number = number;
    m_windows = windows;
    m_state = State::Unknown;
}

void ForwardSchedule::SetFromText(const char* number, const CString& windows) {
    std::vector<_ESFWDExceptInfo> read;
    std::vector<CString> items, parts;
    SplitString(windows, ";", items);
    for (const CString& item : items) {
        SplitString(item, ",", parts);
        if (parts.size() != 3) continue;
        const _ESFWDExceptInfo window{std::atoi(parts[0]), std::atoi(parts[1]), std::atoi(parts[2])};
        if (window.weekday >= 0 && window.weekday <= saturday) read.push_back(window);
    }
    if (*number == '\0') read.clear();
    Set(number, read);
}

CString ForwardSchedule::WindowsText() const {
    CString text;
    if (m_number.IsEmpty()) return text;
    for (const _ESFWDExceptInfo& window : m_windows) text.AppendFormat("%d,%02d,%02d;", window.weekday, window.from, window.to);
    return text;
}

const CString& ForwardSchedule::Number() {
    if (m_windows.empty()) m_number.Empty();
    return m_number;
}

int ForwardSchedule::Change(int weekday, int time) {
    if (Number().IsEmpty()) return 0;
    const bool inside = std::any_of(m_windows.begin(), m_windows.end(),
                                    [=](const _ESFWDExceptInfo& window) { return Covers(window, weekday, time); });
    const State now = inside ? State::Inside : State::Outside;
    if (now == std::exchange(m_state, now)) return 0;
    return inside ? 2 : 1;
}
