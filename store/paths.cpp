/*
 * Builds paths from two kept texts, the installation folder and the user's subfolder. Both live in
 * one shared object behind Paths(). The setters replace a text and the getters join the parts anew
 * on each call, so a folder has to be set before the paths that depend on it are asked for.
 */
#include "common/paths.h"
#include "platform/system/paths.h"
#include "store/CUserInfo.h"
#include "store/Ledgerbase.h"

namespace {

struct CESPathInfo {
    CString installation = FolderOf(ModuleFile(reinterpret_cast<const void*>(&ESPATHGetExecPath)));
    CString userFolder;

    CString Folder(const char* name) const { return installation + "/" + name; }
    CString File(const char* folder, const char* name) const { return Folder(folder) + "/" + name; }
};

CESPathInfo& Paths() {
    // Built on the first call, so code that runs during static initialization can use it too.
    static CESPathInfo paths;
    return paths;
}

}  // namespace

void ESPATHSetExecPath(const char* folder) {
    Paths().installation = folder;
}

void ESPATHSetUserPath(const char* subFolder) {
    Paths().userFolder = subFolder;
}

void ESPATHGetExecPath(CString& path) {
    path = Paths().installation;
}

void ESPATHGetSystemPath(CString& path) {
    path = Paths().Folder("System");
}

void ESPATHGetImagePath(CString& path) {
    path = Paths().Folder("Image");
}

void ESPATHGetUserPath(CString& path) {
    path = Paths().Folder("User");
    // Without a subfolder the path ends at User, with no trailing slash.
    if (!Paths().userFolder.IsEmpty()) path += "/" + Paths().userFolder;
}

void ESPATHGetCodePath(CString& path) {
    path = Paths().Folder("Code");
}

void ESPATHGetDataPath(CString& path) {
    path = Paths().Folder("Data");
}

void ESPATHGetScreenPath(CString& path) {
    path = Paths().Folder("Screen");
}

void ESPATHGetDownloadPath(CString& path) {
    path = GetFolderToWrite("download", Paths().installation);
}

void ESPATHGetMakeSystemFilePath(CString& path, const char* name) {
    path = Paths().File("System", name);
}

void ESPATHGetMakeImageFilePath(CString& path, const char* name) {
    path = Paths().File("Image", name);
}

void ESPATHGetMakeUserFilePath(CString& path, const char* name) {
    ESPATHGetUserPath(path);
    path = path + "/" + name;
}

void ESPATHGetMakeCodeFilePath(CString& path, const char* name) {
    path = Paths().File("Code", name);
}

void ESPATHGetThemeImagePath(CString& path, short theme) {
    // The number joins the name without a slash: theme 3 ends in Image/Tme3.
    path = Paths().File("Image", "Tme") + std::to_string(theme).c_str();
}

void ESPATHGetMakeThemeFile(CString& name, int theme, const char* file) {
    // The installation folder is not in front: theme 3 and a.bmp give Tme3/a.bmp, which
    // ESPATHGetMakeImageFilePath can complete.
    name = CString::Formatted("Tme%d/%s", theme, file);
}

void ESPATHGetMakeScreenFilePath(CString& path, const char* code, int length) {
    // Code 1234AB with length 4 ends in Screen/SCR1234.dll.
    path = Paths().File("Screen", "SCR") + FirstCharacters(code, length) + ".dll";
}
