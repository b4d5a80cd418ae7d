#include "commondlg/calls/recordings.h"

#include "common/formatting.h"
#include "common/sitesettings.h"
#include "platform/system/shell.h"
#include "recordings/Tapedeck.h"
#include "store/options/recording.h"
#include "store/users.h"
#include "web/WebAddress.h"

#include <algorithm>

namespace {

// Whether the name stays within the folder that it is appended to.
bool IsPlainName(const CString& name) {
    return !name.IsEmpty() && name != "." && name != ".." && name.FindOneOf("/\\:") < 0;
}

bool PlayFromDealersServer(CString path) {
    const CString server = DealersServer();
    if (server.IsEmpty()) return false;
    path.Replace('\\', '/');
    std::vector<CString> names;
    SplitString(path.TrimLeft('/'), "/", names);
    if (!std::ranges::all_of(names, IsPlainName)) return false;
    CString address = "http://" + server + "/record";
    for (const CString& name : names) address += "/" + WebEncoded(name);
    return OpenWebPage(address);
}

// "line-number-601_20240105093000.wav" lies in the folder of its day.
CString DayIn(const CString& file) {
    std::vector<CString> parts, pieces;
    SplitString(file, "-", parts);
    if (parts.size() > 2) SplitString(parts[2], "_", pieces);
    return pieces.size() > 1 ? pieces[1].Left(8) : CString();
}

// Each of the user's lines may keep its recordings elsewhere.
bool PlayFromFolder(const CString& file) {
    const CString day = DayIn(file);
    return IsPlainName(day) && std::ranges::any_of(AllUserIds(), [&](const CString& line) {
               const CString folder = GetRecordPath(line);
               return RecordingPlaceOf(line) != RecordingPlace::Server && !folder.IsEmpty() &&
                      OpenFile(folder + "/" + day + "/" + file);
           });
}

bool PlayFromWebPage(const CString& file) {
    return std::ranges::any_of(AllUserIds(), [&](const CString& line) {
        const CString server = GetRecordPath(line);
        return RecordingPlaceOf(line) == RecordingPlace::Server && !server.IsEmpty() &&
               OpenWebPage(WebAddress(server + "/TapWsHtml/rec_play.php").With("mode", "").With("fileName", file));
    });
}

}  // namespace

bool PlayRecording(const CString& recording) {
    if (PlayKeptRecording(recording)) return true;
    if (RecordingKindOf(GetCurrentID()) == RecordingKind::RestApi) return PlayFromDealersServer(recording);
    const CString ending = recording.Right(3);
    const CString file = ending == "mp3" || ending == "wav" ? recording : recording + ".wav";
    return IsPlainName(file) && (PlayFromFolder(file) || PlayFromWebPage(file));
}

bool PlayMobileRecording(const CString& path) {
    const CString chosen = CString(GetSaveMO_SVR(GetCurrentID())).Trim();
    const CString server = chosen.IsEmpty() ? GetSiteSetting(SiteSetting::MobileRecordingServer) : chosen;
    return !server.IsEmpty() && OpenWebPage(WebAddress("http://" + server + "/ADMIN/record_play.jsp").With("path", path));
}
