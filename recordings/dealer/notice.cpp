#include "recordings/dealer/notice.h"

#include "common/days.h"
#include "platform/window/CWnd.h"
#include "recordings/files/Recording.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/recordings.h"
#include "transactions/TrRequest.h"
#include "uibase/dialog/mainwindow.h"

CString ServerPath(const CString& recording) {
    const CString day = NamedRecording(recording, RecordedBy::Site).moment.Left(8);
    return DayFolder(CString("/") + GetCompanyID(), day) + "/" + recording;
}

void TellOfUpload(const CString& userId, const CString& name) {
    const _ESUserInfo user = UserWithId(userId);
    const Recording recording = NamedRecording(name, RecordedBy::Site);
    const CString path = ServerPath(name);
    TrRequest notice(3037, tr3037::length, nullptr);
    notice.Text(tr3037::companyId, user.companyId.Text()).Text(tr3037::userKey, user.userKey.Text());
    notice.Text(tr3037::userId, user.userId.Text()).Text(tr3037::extension, recording.extension);
    notice.Text(tr3037::number, recording.number).Text(tr3037::moment, recording.moment);
    notice.Text(tr3037::olderRecords, IsThisMonth(recording.moment.Left(8)) ? "0" : "1").Text(tr3037::isOnDealersServer, "1");
    notice.Text(tr3037::path, path).Text(tr3037::isUploaded, "1");
    notice.Send(userId);
    if (CWnd* main = GetMainFrame()) {
        const CString told = "loginid=" + userId + "|telno=" + recording.number + "|recfilename=" + path;
        main->PostMessage(WM_RECORD_UPLOADED, 0, reinterpret_cast<LPARAM>(new CString(told)));
    }
}
