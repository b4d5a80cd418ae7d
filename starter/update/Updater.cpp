/*
 * Compares the server's lists with the installed version files and fetches what differs. Run reads
 * the groups; UpdateGroup reads a group's files, drops the current ones, waits until the main
 * program has closed and takes the rest through Receive, Install and PutInPlace. A file's version
 * is written after the file is in place, so an interrupted run finds it outdated at the next
 * start. Failures of single files gather in m_failed, while errors of a list or the connection
 * leave as exceptions.
 */
#include "starter/update/Updater.h"

#include "common/CommandRecord.h"
#include "common/paths.h"
#include "platform/system/paths.h"
#include "platform/system/profile.h"
#include "platform/window/CWnd.h"
#include "starter/link/StarterError.h"
#include "starter/update/DownloadFile.h"
#include "starter/update/VersionFile.h"
#include "starter/update/ZipArchive.h"
#include "transactions/BlockKeys.h"
#include "transactions/update.h"

#include <fcntl.h>
#include <strings.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>

namespace {

constexpr int longestAnimation = 14;
constexpr int closingStep = 50;  // milliseconds

// Compares without regard to case and over the wanted name's length: "chart." finds "Chart.dll". A
// folder that can't be read gives an empty iteration and so false.
bool HasFileThatBegins(const CString& path) {
    const std::filesystem::path wanted = DiskPath(path.Text());
    const std::string beginning = wanted.filename();
    std::error_code missing;
    return std::ranges::any_of(std::filesystem::directory_iterator(wanted.parent_path(), missing), [&](const auto& entry) {
        return strncasecmp(entry.path().filename().c_str(), beginning.c_str(), beginning.size()) == 0;
    });
}

// What an archive brings is named like it, with any ending.
CString Stem(const CString& name) {
    // The closing dot keeps "chart.zip" from matching "charts.dll": the stem is "chart.", and a
    // name without a dot gets one.
    const int dot = name.Find('.');
    return (dot < 0 ? name : name.Left(dot)) + ".";
}

// A name that fills its field may have lost its end.
bool MayBeCut(const CString& installedName) {
    return installedName.GetLength() >= updatefile::name.width - 1;
}

// A piece of a file whose record holds as much as it tells.
bool IsWhole(const TrReply& piece) {
    using namespace tr0131::reply;
    // The size field must be there in full before its number is used; then the data must hold that
    // many bytes.
    return piece.Bytes(size).size() == static_cast<std::size_t>(size.width) &&
           piece.Bytes({data, piece.Number(size)}).size() == static_cast<std::size_t>(piece.Number(size));
}

}  // namespace

Updater::Updater(CMySocket& connection, const CString& programFolder, const CString& userId, HWND window, UpdateObserver& observer)
    : m_connection(connection), m_programFolder(programFolder), m_userId(userId), m_window(window), m_observer(observer) {}

std::vector<CString> Updater::Run() {
    CreateDirectoryTree(m_programFolder + "System");
    CreateDirectoryTree(m_programFolder + "recov");
    DownloadFile::ClearAway(RecoveryFolder());
    m_observer.ShowStatus("Pelta Version Check");
    for (const UpdateFileRecord& group : ReadList(120, "clientgroup")) UpdateGroup(group);
    return std::move(m_failed);
}

TrRequest Updater::Request(int code, int length) const {
    TrRequest request(code, length, m_window);
    request.Text(trheader::userId, m_userId);
    return request;
}

std::string Updater::RecoveryFolder() const {
    // Downloads lie below the program folder, since the rename that puts them in place can't cross
    // to another file system.
    return DiskPath((m_programFolder + "recov").Text());
}

std::vector<UpdateFileRecord> Updater::ReadList(int code, const CString& name) {
    std::vector<UpdateFileRecord> list;
    TrRequest request = Request(code, tr0130::length);
    request.Text(tr0130::group, name);
    // Runs from trheader::size to the end of the list's first row; the second number is a length,
    // hence the subtraction.
    constexpr NextBlock toFirstRow{{trheader::size, tr0130::files.first + updatefile::length - trheader::size}};
    BlockKeys keys;  // a block's key may be blank: its first row tells it from the others
    for (int block = 0;; ++block) {
        const TrReply& reply = m_connection.Ask(request, updateAlsoGood);
        if (reply.Failed()) throw StarterError{{reply.ErrorText()}};
        CString status = "Check " + reply.Text(tr0130::group);
        // Block 0 shows one sign, block 13 fourteen, and block 14 starts again with one.
        for (int sign = 0; sign <= block % longestAnimation; ++sign) status += "≫";
        m_observer.ShowStatus(status);
        for (const TrRow& row : reply.Rows(tr0130::files)) list.emplace_back(row);
        if (!reply.HasMore(tr0130::next)) break;
        // Returning the rows read so far would let UpdateGroup take them for the whole group.
        if (!keys.Take(toFirstRow, reply)) throw StarterError{{listIsIncomplete}};
        request = Request(code, tr0130::length).Continue(tr0130::next, reply);
        request.Text(tr0130::group, reply.Text(tr0130::group));
    }
    m_observer.ShowStatus("");
    return list;
}

void Updater::UpdateGroup(const UpdateFileRecord& group) {
    if (!StaysInside(group.Place())) return Fail(group.name, 0, "ERR:[" + group.name + "]");
    VersionFile versions(m_programFolder + "System/" + group.name);
    std::vector<UpdateFileRecord> files = ReadList(130, group.name);
    std::erase_if(files, [&](const UpdateFileRecord& file) { return !NeedsUpdate(file, versions); });
    if (files.empty()) return KeepGroup(group);
    if (!MayInstall()) {
        // Files that count as new at each start don't raise the flag by themselves, or the user
        // would be told of them every time. The |= keeps what an earlier group has found.
        m_needsAdministrator |= !std::ranges::all_of(files, &UpdateFileRecord::IsAlwaysNew);
        return;
    }
    CloseMainProgram();
    int row = 0;
    for (const UpdateFileRecord& file : files) {
        // Files 0 to 4 have rows of their own; from file 5 on they share row 0.
        UpdateFile(file, row < updateRows ? row : 0, versions);
        ++row;
    }
    m_observer.HideFiles();
    // Reached even if single files failed: their own version entries are still the old ones, so
    // the next start tries them again.
    KeepGroup(group);
}

bool Updater::MayInstall() const {
    // AT_EACCESS tests the effective user, whose rights decide the later writes; without it the
    // real user would be tested.
    return faccessat(AT_FDCWD, DiskPath(m_programFolder.Text()).c_str(), W_OK, AT_EACCESS) == 0;
}

void Updater::KeepGroup(const UpdateFileRecord& group) const {
    WritePrivateProfileString(group.Section(), group.name, group.Value(group.name), m_programFolder + "System/clientgroup");
}

bool Updater::NeedsUpdate(const UpdateFileRecord& file, const VersionFile& versions) const {
    if (file.IsAlwaysNew() || file.version.IsEmpty() || versions.InstalledVersion(file) != file.version) return true;
    if (!file.IsArchive()) return !GetPathType(m_programFolder + file.Place());
    const CString name = versions.InstalledName(file), installed = m_programFolder + file.PlaceOf(name);
    if (GetPathType(installed) || (MayBeCut(name) && HasFileThatBegins(installed))) return false;
    // An archive of a kind other than "Y" is recorded under its own name, so what it brought is
    // looked for by stem: "chart.dll" satisfies "chart.zip".
    return !HasFileThatBegins(m_programFolder + file.PlaceOf(Stem(file.name)));
}

// The main program may ask about unsaved texts first. A user who stops this waiting goes on with it, and nothing is replaced.
void Updater::CloseMainProgram() const {
    const auto window = reinterpret_cast<std::uintptr_t>(m_window);
    const UINT message = RegisterWindowMessage(startRecoveryMessage);
    PostMessage(HWND_BROADCAST, message, window, static_cast<LPARAM>(window));
    HWND running = FindWindow(mainWindowClass, nullptr);
    if (running) m_observer.ShowFile(0, "실행 중인 Pelta가 종료되기를 기다립니다.", noBar);
    try {
        // The main window is looked for again after each Idle; the loop ends once none is found.
        for (; running; running = FindWindow(mainWindowClass, nullptr)) m_connection.Idle(closingStep);
    } catch (...) {  // stopped, or without the server
        PostMessage(HWND_BROADCAST, message);
        PostMessage(running, WM_SYSCOMMAND, SC_RESTORE);
        // Passed on, so that UpdateGroup doesn't get to its file loop.
        throw;
    }
}

void Updater::UpdateFile(const UpdateFileRecord& file, int row, VersionFile& versions) {
    // Being local, it removes the unfinished file on return and on an exception; after the rename
    // nothing is left under the temporary name.
    DownloadFile download(RecoveryFolder());
    if (!StaysInside(file.Place()) || !Receive(file, row, download)) return Fail(file.name, row, "ERR:[" + file.name + "]");
    CString installedName = file.name;
    if (Install(file, download, installedName))
        versions.Write(file, installedName);
    else
        Fail(file.name, row, file.IsArchive() ? "Err:[Zip File Extract Error]" : "ERR:[" + file.name + "]");
}

void Updater::Fail(const CString& name, int row, const char* error) {
    m_failed.push_back(name);
    m_observer.ShowFile(row, error, noBar);
}

bool Updater::Receive(const UpdateFileRecord& file, int row, DownloadFile& download) {
    TrRequest request = Request(131, tr0131::length);
    request.Text(tr0131::fileKey, file.fileKey).Text(tr0131::name, file.name);
    m_connection.Send(request);
    std::int64_t received = 0;
    for (int shown = -1;;) {
        const TrReply& reply = m_connection.Receive(131, updateAlsoGood);
        // A refusal by the server ends the whole run, whereas a damaged piece below costs just
        // this file.
        if (reply.Failed()) {
            const CString result(reply.Bytes(trheader::result));
            throw StarterError{{"File Recovery Error[" + result + "]"}, true};
        }
        // The server looks for the next piece while this one is written.
        const bool hasMore = reply.HasMore(tr0131::next);
        if (hasMore) m_connection.Send(Request(131, tr0131::length).Continue(tr0131::next, reply));

        const std::int64_t size = reply.LongNumber(tr0131::reply::fileSize);
        const std::string_view piece = reply.Bytes({tr0131::reply::data, reply.Number(tr0131::reply::size)});
        received += static_cast<std::int64_t>(piece.size());
        // An empty piece that promises more would keep the loop running without progress.
        const bool leadsNowhere = hasMore && piece.empty();
        // The order matters: a piece that exceeds the announced file size is refused before Append
        // writes it.
        if (!IsWhole(reply) || leadsNowhere || received > size || !download.Append(piece)) {
            // Left unread, it would be taken for the first piece of the next file.
            if (hasMore) m_connection.Receive(131);  // the answer that is on its way
            return false;
        }
        // 300 of 1200 bytes give 25. An empty file counts as complete, which also avoids dividing
        // by zero.
        const int percent = size > 0 ? static_cast<int>(received * 100 / size) : 100;
        if (percent != shown) m_observer.ShowFile(row, file.name, percent);
        shown = percent;
        // A last piece that leaves the file short, say at 900 of 1000 bytes, is a failure too.
        if (!hasMore) return received == size;
    }
}

bool Updater::Install(const UpdateFileRecord& file, DownloadFile& download, CString& installedName) const {
    if (!file.IsArchive()) return PutInPlace(file, file.name, download);
    const ZipArchive archive(download.Path());
    const CString& entry = archive.GetFirstEntryName();
    DownloadFile unpacked(RecoveryFolder(), "unpacked");
    // The entry's name comes from the archive, so it has to pass the same test as the server's
    // names before it is unpacked; an empty one fails it.
    if (!StaysInside(entry) || !archive.ExtractFirstEntry(unpacked.Path()) || !PutInPlace(file, entry, unpacked)) return false;
    // NeedsUpdate later looks for the file under this recorded name.
    if (file.kind == "Y") installedName = entry;
    return true;
}

// A link that stands in the program folder leads nothing outside.
bool Updater::LiesInProgramFolder(const std::filesystem::path& file) const {
    std::error_code error;
    // The target's folder may not exist yet, which weakly_canonical allows; the program folder
    // must.
    const std::filesystem::path root = std::filesystem::canonical(DiskPath(m_programFolder.Text()), error),
                                folder = std::filesystem::weakly_canonical(file.parent_path(), error);
    // Compares part by part: with the root /opt/app, /opt/app/bin lies inside and /opt/app2 does
    // not. An empty root, from a failed canonical, would match everything.
    return !root.empty() && std::mismatch(root.begin(), root.end(), folder.begin(), folder.end()).first == root.end();
}

// A new starter waits in the recovery folder: the main program puts it in place.
bool Updater::PutInPlace(const UpdateFileRecord& file, const CString& name, DownloadFile& complete) const {
    const bool isStarter = DiskPath((m_programFolder + name).Text()) == DiskPath((m_programFolder + "Bootbay.exe").Text());
    // "a.dll" of folder "bin" goes to "bin/a.dll"; the starter from an archive goes to
    // "recov/Bootbay.exe".
    const CString place = !isStarter ? file.PlaceOf(name) : "recov/" + (file.IsArchive() ? name : file.PlaceOf(name));
    const std::filesystem::path target = DiskPath((m_programFolder + place).Text());
    // Tested before create_directories, so no folder is made outside.
    if (!LiesInProgramFolder(target)) return false;
    std::error_code error;
    std::filesystem::create_directories(target.parent_path(), error);
    return complete.PutInPlace(target);
}
