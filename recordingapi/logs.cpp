#include "recordingapi/logs.h"

#include "common/settings.h"
#include "platform/system/profile.h"

namespace {

constexpr const char* folderKey = "TAPWSLIBLOG";

CString Folder(const CString& settings) {
    CString folder = GetPrivateProfileString("LOGPATH", folderKey, "", settings);
    if (folder.IsEmpty()) {
        folder = ".\\Log";
        WritePrivateProfileString("LOGPATH", folderKey, folder, settings);
    }
    folder.Replace('\\', '/');
    if (folder.Left(1) == "/") return folder;
    return GetFolderToWrite(folder.Left(2) == "./" ? folder.Mid(2) : folder);
}

int Level(const char* key, const CString& settings) {
    const int level = GetPrivateProfileInt("LOGLEVEL", key, -1, settings);
    if (level < 0) WritePrivateProfileString("LOGLEVEL", key, "0", settings);
    return std::max(level, 0);
}

}  // namespace

RecorderLogs::RecorderLogs() {
    const CString settings = SettingsFile("TapWsLib.ini"), folder = Folder(settings);
    control.InitLog("TapWsApi", folder, Level("TAPWSAPILOG", settings));
    link.InitLog("TapWsLib", folder, Level("TAPWSLIBLOG", settings));
    packets.InitLog("TapWsPkt", folder, Level("TAPWSPKTLOG", settings));
}

void RecorderLogs::KeepOut(const char* secret) {
    for (CLibWriteLog* log : {&control, &link, &packets}) log->KeepOut(secret);
}

RecorderLogs& Logs() {
    static RecorderLogs logs;
    return logs;
}
