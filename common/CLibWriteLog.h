#pragma once

#include "platform/text/CString.h"

#include <atomic>
#include <cstdint>
#include <mutex>
#include <string>
#include <vector>

// The log of one deliverable: a file a day, Log/Log_20240105_PeltaMain.log beside the program. Any thread may write.
class CLibWriteLog {
public:
    CLibWriteLog() = default;
    ~CLibWriteLog();
    CLibWriteLog(const CLibWriteLog&) = delete;
    CLibWriteLog& operator=(const CLibWriteLog&) = delete;

    void InitLog(const char* moduleName);
    // One with a name, folder and level of its own, /some/where/Name_20240105.log. Level 0 writes nothing.
    void InitLog(const char* name, const CString& folder, int level);
    int LoadLogSettings();  // the level, from UserInfo.dat
    // Level 0 is always written, 1 by default, 3 for tracing. Mostly written as WRITE_LOG(log, level, ...).
    void WriteLog(int level, int line, const char* sourceFile, const char* format, ...) __attribute__((format(printf, 5, 6)));
    void KeepOut(const char* secret);  // shown as asterisks from now on

    int SetLogLevel(int level);  // the previous one
    void SetLogNames(const char* folderWord, const char* baseFolder);
    void SetRollSize(std::int64_t bytes) { m_rollSize = bytes; }
    int DeleteOldLogs();  // older than a week

private:
    void OpenLogFile();
    void CloseLogFile();
    void CheckLogDate();
    void RollLogFile();
    CString LogFolder() const;
    void HideSecrets(std::string& message) const;

    std::mutex m_lock;
    CString m_date;
    CString m_folderWord = "Log";
    CString m_baseFolder;
    CString m_ownFolder;  // empty: Log in the base folder
    CString m_moduleName;
    std::string m_filePath;
    std::vector<std::string> m_secrets;
    std::int64_t m_written = 0;
    std::int64_t m_rollSize = 100'000'000;
    int m_nextRoll = 0;
    int m_file = -1;
    std::atomic<int> m_level = 1;
};

#define WRITE_LOG(log, level, ...) (log).WriteLog(level, __LINE__, __FILE__, __VA_ARGS__)
