#include "recordings/Tapedeck.h"

#include "common/formatting.h"
#include "common/paths.h"
#include "platform/system/paths.h"
#include "platform/window/application.h"
#include "recordings/dealer/DealerUpload.h"
#include "recordings/dealer/notice.h"
#include "recordings/list/CRecordListDlg.h"
#include "recordings/site/RecentCalls.h"
#include "recordings/site/SiteVisit.h"
#include "store/options/recording.h"
#include "store/users.h"
#include "transactions/calls.h"
#include "transactions/TrWriter.h"
#include "uibase/dialog/opendialogs.h"

#include <map>
#include <utility>

namespace {

const LibraryHooks hooks([] {}, DestroyTapedeck);

RecentCalls& CallsOf(const CString& userId) {
    static auto* const calls = new std::map<CString, RecentCalls>;  // the library's end still asks for it
    return (*calls)[userId];
}

// Each line may have a folder of its own.
CString KeptFile(const CString& name) {
    for (const CString& line : AllUserIds())
        if (const CString file = FileOfRecording(line, name); !file.IsEmpty() && GetPathType(file) == 1) return file;
    return "";
}

}  // namespace

int ViewRecordFile() {
    OpenDialog<CRecordListDlg>(RecordedBy::Site);
    return 1;
}

int ViewRecordFile_Gyr() {
    OpenDialog<CRecordListDlg>(RecordedBy::DeskPhone);
    return 1;
}

bool PlayKeptRecording(const CString& recording) {
    const CString file = KeptFile(FileNameOf(recording));
    if (file.IsEmpty()) return false;
    const Recording found = ReadRecording(file, RecordedBy::DeskPhone);
    const RecordedBy recorder = found.direction.IsEmpty() ? RecordedBy::Site : RecordedBy::DeskPhone;
    if (auto* list = OpenOnce<CRecordListDlg>(recorder)) list->PlayOnly(found);
    return true;
}

int GeRecordFile(const char* userId) {
    VisitSite(userId, SiteVisit::Purpose::Fetch, [userId = CString(userId)](const std::vector<CString>& listed) {
        if (!listed.empty()) UploadToDealer(userId);
    });
    return 1;
}

// The report of a call waits for the name, but not for a site that is slow or still busy with other recordings.
void NameRecording(const CString& userId, const AnsweredCall& call, std::function<void(const CString& path)> told) {
    constexpr UINT longestWait = 10'000;
    CallsOf(userId).Add(call);
    const auto listener = std::make_shared<std::function<void(const CString& path)>>(std::move(told));
    const auto tell = [listener](const CString& path) {
        if (const auto waiting = std::exchange(*listener, nullptr)) waiting(path);
    };
    SetTimer(nullptr, 0, longestWait, [tell](HWND, TimerId timer) {
        KillTimer(nullptr, timer);
        tell("");
    });
    VisitSite(userId, SiteVisit::Purpose::List, [=](const std::vector<CString>& listed) {
        const CString name = CallsOf(userId).RecordingOf(call, listed);
        tell(name.IsEmpty() ? name : ServerPath(name));
        if (!name.IsEmpty()) GeRecordFile(userId);  // so that it can be heard at once
    });
}

int GeRecordFileName(const char* ids, const char* packet, int length) {
    std::vector<CString> parts;
    SplitString(ids, "|", parts);
    parts.resize(3);
    const std::string report(packet, static_cast<std::size_t>(length));
    const CString ended = TrRow(report).Text(tr1000::moment);
    NameRecording(parts[0], {parts[1], parts[2], ended}, [userId = parts[0], report](const CString& path) {
        std::string told = report;
        if (!path.IsEmpty()) TrWriter(told.data(), static_cast<int>(told.size())).Text(tr1000::recording, path);
        MTServerSend(userId, told.data(), static_cast<int>(told.size()));
    });
    return 1;
}

int SendFTPRecord(const char* userId) {
    UploadToDealer(userId);
    return 1;
}

void DestroyTapedeck() {
    EndSiteVisits();
    EndUploads();
}
