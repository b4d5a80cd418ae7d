/*
 * Looks up the last part of a path, whatever its letter case, in a listing of its folder. Listings
 * are kept by folder and read again when the folder's time of change differs or the listing isn't
 * settled yet.
 */
#include "drawing/gdi/FolderListings.h"

#include "platform/system/paths.h"

#include <sys/stat.h>

#include <ctime>
#include <filesystem>

namespace {

constexpr long long second = 1'000'000'000;

long long ChangeOf(const std::string& folder) {
    // Zeroed, so a folder that stat can't find counts as changed at 0; its empty listing then
    // holds until the folder appears.
    struct stat status {};
    stat(folder.c_str(), &status);
    return status.st_mtim.tv_sec * second + status.st_mtim.tv_nsec;
}

}  // namespace

CString FolderListings::Find(const CString& path) {
    const CString folderName = FolderOf(path);
    const std::string folder = DiskPath(folderName.Text());
    Listing& listing = m_folders[folder];
    // A folder changed at 10.5 s and read at 11 s stays unsettled, as 10.5 isn't below 11 - 1, and
    // the next Find reads it again; a reading at 12 s settles it.
    if (const long long changed = ChangeOf(folder); !listing.isSettled || changed != listing.changed) {
        // The clock of files is coarse: two changes shortly after each other can bear the same time.
        listing = {.changed = changed, .isSettled = changed < (std::time(nullptr) - 1) * second, .files = {}};
        std::error_code error;
        for (const auto& entry : std::filesystem::directory_iterator(folder, error)) {
            const CString name = PathText(entry.path().filename().native());
            listing.files[CString(name).MakeLower()] = name;
        }
    }
    const auto found = listing.files.find(path.Mid(folderName.GetLength() + 1).MakeLower());
    return found == listing.files.end() ? CString() : folderName + "/" + found->second;
}
