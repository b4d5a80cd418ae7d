#pragma once

#include "starter/link/CMySocket.h"
#include "starter/update/UpdateFileRecord.h"

#include <filesystem>

class DownloadFile;
class VersionFile;

// Hears how far an update is, on the thread that runs it.
class UpdateObserver {
public:
    virtual ~UpdateObserver() = default;
    virtual void ShowStatus(const CString& text) = 0;
    virtual void ShowFile(int row, const CString& text, int percent) = 0;
    virtual void HideFiles() = 0;
};
constexpr int updateRows = 5;
constexpr int noBar = -1;  // in place of a percentage: the text stands alone

// Brings an installation up to date from the server: group by group, file by file. Ended at any moment, it leaves every file as it
// was or as it will be, and goes on with the next start.
class Updater {
public:
    // The folder ends with a slash. The window is the starter's, for whom the main program makes way.
    Updater(CMySocket& connection, const CString& programFolder, const CString& userId, HWND window, UpdateObserver& observer);

    // Throws StarterErrors. Returns the files that could not be put in place; the next start tries them again.
    std::vector<CString> Run();
    bool NeedsAdministrator() const { return m_needsAdministrator; }  // there is something new that this user may not install

private:
    std::vector<UpdateFileRecord> ReadList(int code, const CString& name);
    void UpdateGroup(const UpdateFileRecord& group);
    bool NeedsUpdate(const UpdateFileRecord& file, const VersionFile& versions) const;
    bool MayInstall() const;
    void CloseMainProgram() const;
    void KeepGroup(const UpdateFileRecord& group) const;

    void UpdateFile(const UpdateFileRecord& file, int row, VersionFile& versions);
    void Fail(const CString& name, int row, const char* error);
    bool Receive(const UpdateFileRecord& file, int row, DownloadFile& download);
    bool Install(const UpdateFileRecord& file, DownloadFile& download, CString& installedName) const;
    bool LiesInProgramFolder(const std::filesystem::path& file) const;
    bool PutInPlace(const UpdateFileRecord& file, const CString& name, DownloadFile& complete) const;

    TrRequest Request(int code, int length) const;
    std::string RecoveryFolder() const;

    CMySocket& m_connection;
    CString m_programFolder, m_userId;
    HWND m_window;
    UpdateObserver& m_observer;
    std::vector<CString> m_failed;
    bool m_needsAdministrator = false;
};
