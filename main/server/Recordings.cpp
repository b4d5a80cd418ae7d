#include "main/server/Recordings.h"

#include "common/settings.h"
#include "recordings/Tapedeck.h"
#include "store/options/recording.h"
#include "store/process.h"
#include "store/users.h"

#include <algorithm>

namespace {

constexpr TimerId fetchTimer = 4;
constexpr int usualMinutes = 30, fewestMinutes = 5, mostMinutes = 60;

UINT Minutes() {
    const int chosen = std::atoi(GetUserInfoDat("USERINFO", "RECORDDOWN"));
    return static_cast<UINT>(std::clamp(chosen > 0 ? chosen : usualMinutes, fewestMinutes, mostMinutes));
}

}  // namespace

void Recordings::Begin(CWnd& main, const std::vector<CString>& lines) {
    m_lines = lines;
    std::erase_if(m_lines, [](const CString& line) { return !IsRecordedBySite(line); });
    if (m_lines.empty()) return;
    for (const CString& line : m_lines) SendFTPRecord(line);
    Fetch();
    main.SetTimer(fetchTimer, Minutes() * 60'000, [this](HWND, TimerId) { Fetch(); });
}

void Recordings::Fetch() const {
    for (const CString& line : m_lines) GeRecordFile(line);
}

bool HasRecordings() {
    const RecordingKind kind = RecordingKindOf(GetMainID());
    return kind != RecordingKind::None && (kind != RecordingKind::Server || RecordingServerLink() == RecordingLink::None);
}

void ShowRecordings() {
    RecordingKindOf(GetMainID()) == RecordingKind::DeskPhone ? ViewRecordFile_Gyr() : ViewRecordFile();
}
