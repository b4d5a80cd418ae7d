/*
 * Finds which recording belongs to a call by comparing telephone numbers and times. Add keeps the
 * latest twenty calls; RecordingOf passes over a recording that lies nearer to another kept call
 * and takes the nearest of the rest.
 */
#include "recordings/site/RecentCalls.h"

#include "recordings/files/Recording.h"

#include <algorithm>
#include <cstdlib>
#include <ctime>

namespace {

constexpr std::time_t clocksDiffer = 30;  // ours and the site's

std::time_t TimeOf(const CString& moment) {
    std::tm time{};
    // Read as UTC whatever the zone, since only differences between two moments count. A moment
    // that can't be read becomes 0.
    return strptime(moment, "%Y%m%d%H%M%S", &time) ? timegm(&time) : 0;
}

std::time_t Distance(const Recording& recording, const AnsweredCall& call) {
    return std::abs(TimeOf(recording.moment) - TimeOf(call.answered));
}

// Parts of a call may be recorded later than it began.
bool MayBeOf(const AnsweredCall& call, const Recording& recording) {
    const std::time_t begun = TimeOf(recording.moment);
    return recording.number == call.number && begun >= TimeOf(call.answered) - clocksDiffer &&
           begun <= TimeOf(call.ended) + clocksDiffer;
}

}  // namespace

void RecentCalls::Add(const AnsweredCall& call) {
    constexpr std::size_t most = 20;
    m_calls.push_back(call);
    if (m_calls.size() > most) m_calls.pop_front();
}

CString RecentCalls::RecordingOf(const AnsweredCall& call, const std::vector<CString>& listed) const {
    Recording nearest;
    for (const CString& name : listed) {
        const Recording recording = NamedRecording(name, RecordedBy::Site);
        const auto isNearer = [&](const AnsweredCall& other) {
            return MayBeOf(other, recording) && Distance(recording, other) < Distance(recording, call);
        };
        // With calls of one number answered at 10:00:00 and 10:00:20, a recording of 10:00:18 is
        // 18 seconds from the first and 2 from the second, so the first doesn't get it.
        if (!MayBeOf(call, recording) || std::ranges::any_of(m_calls, isNearer)) continue;
        if (nearest.name.IsEmpty() || Distance(recording, call) < Distance(nearest, call)) nearest = recording;
    }
    return nearest.name;
}
