#include "recordings/Tapedeck.h"

#include "common/formatting.h"
#include "common/paths.h"
#include "platform/window/application.h"
#include "recordings/dealer/DealerUpload.h"
#include "recordings/dealer/notice.h"
#include "recordings/list/CRecordListDlg.h"
#include "recordings/site/SiteVisit.h"
#include "transactions/calls.h"
#include "uibase/dialog/opendialogs.h"

namespace {

const LibraryHooks hooks([] {}, DestroyTapedeck);

void KeepListed(const CString& userId, const std::vector<CString>& listed) {
    if (IsDealersCustomer()) KeepForDealer(userId, listed);
}

CString PathOfCall(const CString& number, const std::vector<CString>& listed) {
    for (const CString& name : listed)
        if (NamedRecording(name, RecordedBy::Site).number == number) return ServerPath(name);
    return "";
}

}  // namespace

bool IsRecordedBySite(const CString& userId) {
    constexpr short usual = 1, dealersCustomer = 3;
    return GetRecordType(userId) == usual || GetRecordType(userId) == dealersCustomer;
}

int ViewRecordFile() {
    OpenDialog<CRecordListDlg>(RecordedBy::Site);
    return 1;
}

int ViewRecordFile_Gyr() {
    OpenDialog<CRecordListDlg>(RecordedBy::DeskPhone);
    return 1;
}

bool PlayKeptRecording(const CString& recording) {
    const CString name = recording.Mid(recording.ReverseFind('/') + 1), file = FileOfRecording(GetMainID(), name);
    if (file.IsEmpty() || GetPathType(file) != 1) return false;
    if (auto* list = OpenOnce<CRecordListDlg>(RecordedBy::Site)) list->PlayOnly(ReadRecording(file));
    return true;
}

int GeRecordFile(const char* userId) {
    VisitSite(userId, SiteVisit::Purpose::Fetch, [userId = CString(userId)](const std::vector<CString>& listed) {
        KeepListed(userId, listed);
        if (!listed.empty()) UploadToDealer(userId);
    });
    return 1;
}

void NameRecording(const CString& userId, const CString& number, std::function<void(const CString& path)> told) {
    VisitSite(userId, SiteVisit::Purpose::List, [=, told = std::move(told)](const std::vector<CString>& listed) {
        const CString path = PathOfCall(number, listed);
        KeepListed(userId, listed);
        told(path);
        if (!path.IsEmpty()) GeRecordFile(userId);  // so that it can be heard at once
    });
}

int GeRecordFileName(const char* ids, const char* packet, int length) {
    std::vector<CString> parts;
    SplitString(ids, "|", parts);
    parts.resize(2);
    const std::string report(packet, static_cast<std::size_t>(length));
    NameRecording(parts[0], parts[1], [userId = parts[0], report](const CString& path) {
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
