/*
 * Appends lines to a log file for each day, leaving out those above the set level and masking the
 * secrets it was told. WriteLog goes through the whole path under one lock: change of date,
 * opening, masking, writing and, once the file has grown past its limit, rolling over. InitLog
 * comes first, since it sets the module name and the level. A log with a folder of its own is
 * given its level; the others read it from the settings.
 */
#include "common/CLibWriteLog.h"

#include "common/paths.h"
#include "common/settings.h"
#include "platform/system/localtime.h"
#include "platform/system/paths.h"
#include "platform/system/profile.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cstdarg>
#include <cstring>
#include <filesystem>

namespace fs = std::filesystem;

namespace {

constexpr std::size_t longestLine = 4095;
constexpr std::string_view lineEnd = "\r\n";
constexpr int lastRoll = 999;

std::string LineHead(int line, const char* sourceFile) {
    const char* slash = std::strrchr(sourceFile, '/');
    const CString place = CString::Formatted("%d:%s", line, slash ? slash + 1 : sourceFile);
    const SYSTEMTIME now = GetLocalTime();
    // Pads or cuts the place to exactly 20 characters, so that the messages line up:
    // 871:CLibWriteLog.cpp just fits, and 1234:CLibWriteLog.cpp loses its last letter.
    return CString::Formatted("[%02d:%02d:%02d] (%-20.20s) ", now.wHour, now.wMinute, now.wSecond, place.GetString()).Text();
}

std::string Formatted(const char* format, va_list arguments) {
    va_list again;
    // vsnprintf uses up its argument list. The first call only counts the characters, so the
    // second needs a copy made beforehand.
    va_copy(again, arguments);
    // A format that fails gives a negative count, which becomes an empty text.
    std::string text(static_cast<std::size_t>(std::max(0, std::vsnprintf(nullptr, 0, format, arguments))), '\0');
    std::vsnprintf(text.data(), text.size() + 1, format, again);
    va_end(again);
    return text;
}

// Takes regular files last changed seven days ago or earlier. Rolled files end in .log as well, so
// they age out the same way.
bool IsOldLog(const fs::directory_entry& entry) {
    const std::string name = entry.path().filename();
    constexpr std::time_t week = 7 * 24 * 60 * 60;
    struct stat status;
    return name.size() > 11 && name.ends_with(".log") && stat(entry.path().c_str(), &status) == 0 && S_ISREG(status.st_mode) &&
           status.st_mtime <= std::time(nullptr) - week;
}

}  // namespace

CLibWriteLog::~CLibWriteLog() {
    // A log that was never set up has no module name and writes no closing line.
    if (m_moduleName.IsEmpty()) return;
    WRITE_LOG(*this, 0, "[CLOSE] <<<<<<<<<<<<<<<<<<<< STOP LOG <<<<<<<<<<<<<<<<<<<<");
    CloseLogFile();
}

void CLibWriteLog::InitLog(const char* moduleName) {
    m_moduleName = moduleName;
    LoadLogSettings();
}

void CLibWriteLog::InitLog(const char* name, const CString& folder, int level) {
    m_moduleName = name;
    m_ownFolder = folder;
    // A level of 0 or less becomes -1, which silences even the lines of level 0.
    m_level = level > 0 ? level : -1;
    WRITE_LOG(*this, 1, "[START] <<<<<<<<<<<<<<<<<<<< START LOG <<<<<<<<<<<<<<<<<<<<");
    WRITE_LOG(*this, 1, "[LOG ] 로그 Path:[%s], LogLevel[%d]", folder.GetString(), level);
}

int CLibWriteLog::LoadLogSettings() {
    const CString settings = SettingsFile("UserInfo.dat");
    // The default of -1 tells a missing entry from a stored level; a missing or negative one
    // becomes 1 and is written back.
    int level = GetPrivateProfileInt("USERINFO", "LOGLEVEL", -1, settings);
    if (level < 0) {
        level = 1;
        WritePrivateProfileString("USERINFO", "LOGLEVEL", "1", settings);
    }
    m_level = level;
    // A base folder given earlier through SetLogNames is kept.
    if (m_baseFolder.IsEmpty()) m_baseFolder = FolderOf(GetFolderToWrite("Log"));

    WRITE_LOG(*this, 0, "[START] <<<<<<<<<<<<<<<<<<<< START LOG <<<<<<<<<<<<<<<<<<<<");
    WRITE_LOG(*this, 0, "[LOG ] IniName:[%s]", settings.GetString());
    WRITE_LOG(*this, 0, "[LOG ] 로그 Path:[%s], LogLevel[%d]", m_baseFolder.GetString(), level);
    return TRUE;
}

void CLibWriteLog::WriteLog(int level, int line, const char* sourceFile, const char* format, ...) {
    // Comes before the formatting and the lock, so an unwanted line costs next to nothing.
    if (level > m_level) return;
    va_list arguments;
    va_start(arguments, format);
    std::string message = Formatted(format, arguments);
    va_end(arguments);

    const std::lock_guard guard(m_lock);
    // Must come before the opening: it closes yesterday's file, and OpenLogFile leaves a file
    // alone that is already open.
    CheckLogDate();
    OpenLogFile();
    if (m_file < 0) return;
    // Masked before the line is cut to length, since a secret cut in half would no longer be
    // found.
    HideSecrets(message);
    std::string text = LineHead(line, sourceFile);
    if (m_ownFolder.IsEmpty()) text += "[Level" + std::to_string(level) + "]";
    text += message;
    // Leaves room for the line end: at most 4093 bytes of text and 2 more make 4095.
    text.resize(std::min(text.size(), longestLine - lineEnd.size()));
    text += lineEnd;
    // A failed write returns -1 and counts as nothing written.
    m_written += std::max<ssize_t>(0, write(m_file, text.data(), text.size()));
    if (m_written > m_rollSize) RollLogFile();
}

void CLibWriteLog::KeepOut(const char* secret) {
    const std::lock_guard guard(m_lock);
    // An empty secret would match at every place and keep HideSecrets inserting without end, so it
    // is refused, as are repeats.
    if (*secret && std::ranges::find(m_secrets, secret) == m_secrets.end()) m_secrets.emplace_back(secret);
}

void CLibWriteLog::HideSecrets(std::string& message) const {
    constexpr std::string_view hidden = "****";
    // The search goes on behind the inserted stars, so a secret that itself consists of stars
    // can't be found in its own mask again and again.
    for (const std::string& secret : m_secrets)
        for (std::size_t at = 0; (at = message.find(secret, at)) != std::string::npos; at += hidden.size())
            message.replace(at, secret.size(), hidden);
}

int CLibWriteLog::SetLogLevel(int level) {
    // Returns the level that held before, so a caller can put it back.
    return m_level.exchange(level);
}

void CLibWriteLog::SetLogNames(const char* folderWord, const char* baseFolder) {
    const std::lock_guard guard(m_lock);
    m_folderWord = folderWord;
    m_baseFolder = baseFolder;
}

int CLibWriteLog::DeleteOldLogs() {
    std::error_code error;
    std::vector<fs::path> old;
    // Only collects the files; they are removed after the walk, so the folder doesn't change while
    // it is being read.
    for (const fs::directory_entry& entry : fs::directory_iterator(DiskPath(LogFolder().Text()), error))
        if (IsOldLog(entry)) old.push_back(entry.path());
    // A folder that can't be opened gives an empty walk and sets the error. Files that can't be
    // removed below are passed over without changing the result.
    if (error) return FALSE;
    for (const fs::path& file : old) fs::remove(file, error);
    return TRUE;
}

CString CLibWriteLog::LogFolder() const {
    return m_ownFolder.IsEmpty() ? m_baseFolder + "/Log" : m_ownFolder;
}

void CLibWriteLog::OpenLogFile() {
    if (m_file >= 0) return;
    CreateDirectoryTree(LogFolder());
    const CString name = m_ownFolder.IsEmpty() ? m_folderWord + "_" + m_date + "_" + m_moduleName : m_moduleName + "_" + m_date;
    m_filePath = DiskPath((LogFolder() + "/" + name + ".log").Text());
    // Appending keeps what earlier runs wrote that day, child programs don't inherit the file, and
    // a new one is readable by its owner only.
    m_file = open(m_filePath.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, S_IRUSR | S_IWUSR);
    // Counts from the size already there, so a file carried on after a restart still rolls over at
    // the same limit.
    m_written = m_file < 0 ? 0 : lseek(m_file, 0, SEEK_END);
}

void CLibWriteLog::CloseLogFile() {
    if (m_file >= 0) close(m_file);
    m_file = -1;
}

void CLibWriteLog::CheckLogDate() {
    const CString today = GetTodayText();
    if (today == m_date) return;
    CloseLogFile();
    // The new day's file has a new name, so its rolled parts count from 000 again.
    m_nextRoll = 0;
    m_date = today;
}

void CLibWriteLog::RollLogFile() {
    CloseLogFile();
    // Tries the numbers up to 999 and passes over those in use: x.log becomes x.log_000.log, then
    // x.log_001.log. The file stays closed until the next line opens it; if no number was free,
    // that line goes on in the old file.
    while (m_nextRoll <= lastRoll) {
        const std::string rolled = m_filePath + CString::Formatted("_%03d.log", m_nextRoll++).Text();
        std::error_code error;
        if (fs::exists(rolled, error)) continue;
        fs::rename(m_filePath, rolled, error);
        if (!error) return;
    }
}
