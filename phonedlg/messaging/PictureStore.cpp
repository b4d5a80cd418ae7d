/*
 * Brings pictures to the file server and back, and keeps local copies in a folder for each kind.
 * Upload and Fetch prepare their work on copies of the list, hand it to m_errands and pass the
 * changed list with an error text to the listener. The address is what links both ways: Upload
 * fills it in for pictures that have only a file, and Fetch uses it to find a file for those
 * without one. Messages get web addresses, while templates and automatic messages get paths on the
 * server.
 */
#include "phonedlg/messaging/PictureStore.h"

#include "common/days.h"
#include "common/paths.h"
#include "common/sitesettings.h"
#include "platform/paint/gdi.h"
#include "store/options/messages.h"
#include "store/users.h"
#include "web/WebAddress.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>

namespace {

struct Result {
    MessagePictures pictures;
    CString error;
};

constexpr const char* noMemory = "메모리가 부족합니다.";

// Addresses come from other people: nothing but a picture's own name becomes the name of a file.
bool IsPictureName(const CString& name) {
    // Besides an empty name, this turns down names beginning with a dot and those with a backslash
    // or colon, which Windows reads as parts of a path.
    if (name.IsEmpty() || name[0] == '.' || name.FindOneOf("\\:") >= 0) return false;
    // The ending is what follows the last dot: "photo.old.JPG" gives "JPG", which passes because
    // case is ignored.
    const CString ending = name.Mid(name.ReverseFind('.') + 1);
    return std::ranges::any_of(std::initializer_list<const char*>{"jpg", "jpeg", "png", "gif"},
                               [&](const char* known) { return ending.CompareNoCase(known) == 0; });
}

// Without the folder in which the file server's account begins.
CString RemotePathOf(const CString& address) {
    // Takes a web address as well as a bare path, as the folder is cut off only where it is found.
    // MessageAddressOf can therefore be given either without putting the folder in front twice.
    const CString folder = GetSiteSetting(SiteSetting::PictureFolder);
    CString path = address.Text().starts_with(folder.Text()) ? address.Mid(folder.GetLength()) : address;
    return path.TrimLeft('/');
}

CString LocalFolder(PictureKind kind) {
    const char* const name = kind == PictureKind::Message ? "MMS" : kind == PictureKind::Template ? "Template" : "AutoMsg";
    return GetFolderToWrite("MMSImage") + "/" + name + "/";
}

// Each folder of the server has one here, as pictures may have the same name in several.
CString LocalFolderOf(PictureKind kind, const CString& remotePath) {
    // The file's name is cut off after the last slash: "a/b/c.jpg" leaves "a/b/", and a path
    // without a slash leaves nothing, so its file goes straight into the folder of its kind.
    const CString folder = remotePath.Left(remotePath.ReverseFind('/') + 1);
    return LocalFolder(kind) + (folder.IsEmpty() ? folder : WebEncoded(folder) + "/");
}

std::int64_t SizeOfFile(const CString& file) {
    std::error_code error;
    const std::uintmax_t size = std::filesystem::file_size(DiskPath(file.Text()), error);
    return error ? -1 : static_cast<std::int64_t>(size);
}

// Being there isn't enough: a file counts when it can be loaded as a bitmap, so a broken or
// partial copy is fetched again.
bool IsPicture(const CString& file) {
    return CBitmap().LoadFile(file, {1, 1}) != 0;
}

CString UploadError(const FtpAccount& account, const CString& file, const FtpFailure& failure) {
    return CString::Formatted("이미지 파일 Upload에 실패 하였습니다. \n확인후 다시 실행 하십시요.\nSvrIp[%s]\n[%s]\nErrCode[%d]",
                              account.server.GetString(), file.GetString(), failure.code);
}

}  // namespace

CString MessageAddressOf(const CString& remotePath) {
    return GetSiteSetting(SiteSetting::PictureFolder) + RemotePathOf(remotePath);
}

PictureStore::PictureStore(const _ESUserInfo& user) : m_userId(user.userId.Text()), m_companyId(user.companyId.Text()) {}

FtpAccount PictureStore::Account() const {
    // A server saved on this computer goes before the one in the site's settings; the user,
    // password and port come from the settings in either case.
    CString server = GetSaveMMS_FTP(GetMainID());
    if (server.IsEmpty()) server = GetSiteSetting(SiteSetting::PictureServer);
    return {server, GetSiteSetting(SiteSetting::PictureUser), GetSiteSetting(SiteSetting::PicturePassword),
            std::atoi(GetSiteSetting(SiteSetting::PicturePort))};
}

CString PictureStore::RemoteFolder(PictureKind kind, const CString& day) const {
    const CString company = "peltamms/" + m_companyId + "/";
    switch (kind) {
        case PictureKind::Message: return company + m_userId + "/" + day + "/";
        case PictureKind::Template: return company + "Template/";
        case PictureKind::Automatic: return company + m_userId + "/AutoMsg/";
    }
    return "";
}

// Pictures that have an address already are passed over but stay in the list, so each task
// remembers its picture's place there. The first reason why a file can't be attached stops the
// whole upload before anything is sent.
void PictureStore::Upload(PictureKind kind, const MessagePictures& pictures, Listener listener) {
    Result result{pictures, ""};
    struct Task {
        std::size_t place;
        CString earlier, remote;  // where the same file may be already, and where it goes
    };
    const CString time = WriteMoment(GetLocalTime());
    const CString owner = kind == PictureKind::Template ? m_userId + "_" : CString();  // the company's users share a folder
    std::vector<Task> tasks;
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        if (!pictures[i].address.IsEmpty()) continue;
        if (result.error.IsEmpty()) result.error = WhyNotAttached(pictures[i].file);
        const CString name = FileNameOf(pictures[i].file);
        // Uploaded files get names that begin with the day, so the first eight characters of a
        // file's name lead back to the folder it may have been uploaded to before. All new names
        // share one time; the place in the list, counted from 1, keeps them apart.
        tasks.push_back({i, RemoteFolder(kind, name.Left(8)) + name,
                         RemoteFolder(kind, time.Left(8)) + time + "_" + owner + CString::Formatted("%zu.jpg", i + 1)});
    }
    // Here the listener is called before Upload returns, so the caller must be ready for it by
    // then.
    if (tasks.empty() || !result.error.IsEmpty()) return listener(result.pictures, result.error);

    const bool asWebAddress = kind == PictureKind::Message;
    // The account is read beforehand and the rest is captured by value, so the task doesn't touch
    // the members of this store.
    const auto upload = [=, account = Account()](const StopSignal& stop) {
        Result uploaded = result;
        FtpClient client(account, stop);
        for (const Task& task : tasks) {
            MessagePicture& picture = uploaded.pictures[task.place];
            const bool isThere = client.SizeOf(task.earlier) == SizeOfFile(picture.file);
            const CString remote = isThere ? task.earlier : task.remote;
            // The failure code is looked at first because asking for the size may have failed
            // already. The loop ends at the first failure, and pictures brought over before it
            // keep their new addresses in the result.
            if (client.Failure().code || (!isThere && !client.Upload(picture.file, remote))) {
                uploaded.error = UploadError(account, picture.file, client.Failure());
                break;
            }
            picture.address = asWebAddress ? MessageAddressOf(remote) : remote;
        }
        return uploaded;
    };
    m_errands.Run(
        upload, [listener = std::move(listener)](const Result& uploaded) { listener(uploaded.pictures, uploaded.error); },
        Result{pictures, noMemory});
}

void PictureStore::Fetch(PictureKind kind, const MessagePictures& pictures, Listener listener) {
    const auto fetch = [=, account = Account()](const StopSignal& stop) {
        Result fetched{pictures, ""};
        FtpClient client(account, stop);
        for (MessagePicture& picture : fetched.pictures) {
            if (!picture.file.IsEmpty()) continue;
            const CString name = FileNameOf(picture.address), remote = RemotePathOf(picture.address);
            const CString file = LocalFolderOf(kind, remote) + name;
            // The order matters: the name is checked before it is used for a file, then a local
            // copy that loads saves the download, and a downloaded one must load as well. Unlike
            // in Upload, a failure doesn't end the loop, so the remaining pictures are still
            // fetched.
            const bool isHere = IsPictureName(name) && (IsPicture(file) || (client.Download(remote, file) && IsPicture(file)));
            if (isHere)
                picture.file = file;
            else
                fetched.error = "이미지 다운로드에 실패했습니다.";
        }
        return fetched;
    };
    m_errands.Run(
        fetch, [listener = std::move(listener)](const Result& fetched) { listener(fetched.pictures, fetched.error); },
        Result{pictures, noMemory});
}
