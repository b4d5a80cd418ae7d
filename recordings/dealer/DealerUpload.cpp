#include "recordings/dealer/DealerUpload.h"

#include "common/Errands.h"
#include "common/paths.h"
#include "common/sitesettings.h"
#include "platform/system/paths.h"
#include "recordings/dealer/notice.h"
#include "recordings/files/Recording.h"
#include "recordings/log.h"
#include "recordings/Tapedeck.h"
#include "store/options/recording.h"
#include "store/users.h"
#include "web/FtpClient.h"

#include <filesystem>
#include <fstream>
#include <memory>

namespace {

constexpr const char *marker = ".txt", *markedEnding = "mix.txt", *recordingEnding = ".wav";

std::unique_ptr<Errands> errands;

CString MarkerFolder(const CString& userId) {
    return RecordingFolder(userId) + "/Download/" + userId;
}

struct KeptUpload {
    CString marker, file, name, remote;
};

std::vector<KeptUpload> KeptUploads(const CString& userId) {
    std::vector<KeptUpload> kept;
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(DiskPath(MarkerFolder(userId).Text()), missing)) {
        const CString path = PathText(entry.path().string()), mark = FileNameOf(path);
        if (mark.Right(7) != markedEnding) continue;
        const CString name = mark.Left(mark.Find('.')) + recordingEnding, file = FileOfRecording(userId, name);
        if (!file.IsEmpty()) kept.push_back({path, file, name, ServerPath(name)});
    }
    return kept;
}

FtpAccount Account() {
    return {.server = DealersServer(),
            .user = GetSiteSetting(SiteSetting::RecordingUser),
            .password = GetSiteSetting(SiteSetting::RecordingPassword),
            .port = std::atoi(GetSiteSetting(SiteSetting::RecordingPort))};
}

enum class Outcome { Uploaded, WasThere, Failed };

Outcome Upload(FtpClient& server, const KeptUpload& upload) {
    std::error_code missing;
    const auto size = static_cast<std::int64_t>(std::filesystem::file_size(DiskPath(upload.file.Text()), missing));
    if (missing) return Outcome::Failed;  // not fetched yet
    if (server.SizeOf(upload.remote) == size) return Outcome::WasThere;
    if (!server.Failure().code && server.UploadInOneStep(upload.file, upload.remote)) return Outcome::Uploaded;
    WRITE_LOG(RecordingLog(), 0, "%s isn't uploaded: %s", upload.name.GetString(), server.Failure().why.GetString());
    return Outcome::Failed;
}

}  // namespace

bool IsDealersCustomer() {
    const CString dealer = GetSiteSetting(SiteSetting::DealerCode);
    return !dealer.IsEmpty() && dealer == GetSalesResp(GetMainID());
}

CString DealersServer() {
    if (!IsDealersCustomer()) return "";
    const CString chosen = CString(GetSaveVRKREC_FTP(GetMainID())).Trim();
    return chosen.IsEmpty() ? GetSiteSetting(SiteSetting::RecordingServer) : chosen;
}

void KeepForDealer(const CString& userId, const std::vector<CString>& recordings) {
    const CString folder = MarkerFolder(userId);
    CreatePrivateFolder(folder);
    for (const CString& name : recordings)
        if (!FileOfRecording(userId, name).IsEmpty())
            std::ofstream(DiskPath((folder + "/" + name.Left(name.Find('.')) + marker).Text()), std::ios::app);
}

void UploadToDealer(const CString& userId) {
    if (DealersServer().IsEmpty()) return;
    if (!errands) errands = std::make_unique<Errands>();
    for (const KeptUpload& upload : KeptUploads(userId)) {
        errands->Run(
            [upload, account = Account()](const StopSignal& stop) {
                FtpClient server(account, stop);
                return Upload(server, upload);
            },
            [upload, userId](Outcome outcome) {
                if (outcome == Outcome::Uploaded) TellOfUpload(userId, upload.name);
                std::error_code kept;  // if the mark can't be removed, the next login finds the file uploaded
                if (outcome != Outcome::Failed && !std::filesystem::remove(DiskPath(upload.marker.Text()), kept))
                    WRITE_LOG(RecordingLog(), 0, "파일없음 : %s", upload.marker.GetString());
            });
    }
}

void EndUploads() {
    errands.reset();
}
