#include "phonedlg/recordings/CVOVarezDown.h"

#include "common/settings.h"
#include "platform/controls/standard.h"
#include "platform/system/dialogs.h"
#include "platform/system/profile.h"
#include "store/options/recording.h"
#include "store/users.h"
#include "uibase/dialog/finished.h"

#include <cstdlib>

namespace {

enum Item { FindButton = 4053, Folder = 4056, SaveButton = 4061, Minutes = 4066 };
constexpr const char *section = "USERINFO", *key = "RECORDDOWN", *usualMinutes = "30";

const DialogForm& Form() {
    static const DialogForm form(
        "다운로드 설정", 260, 136,
        {
            {4065, 10, 10, 124, 15, "녹취파일 자동저장 주기 설정 :"},
            {Minutes, 136, 10, 30, 15, TextField().With(EditSetLimitText, 3).With(EditSetModifyStyle, 0, ES_NUMBER)},
            {4067, 170, 10, 20, 15, "분"},
            {4068, 10, 30, 240, 12, " - 설정한 시간을 간격으로 녹취파일을 다운받습니다."},
            {4062, 10, 43, 240, 12, " - 기본 30분입니다. (최소 5분/최대 60분)"},
            {4054, 10, 56, 240, 12, " - 자동저장 기능은 접속실패 상태에서 동작합니다."},
            {4064, 10, 69, 240, 12, " - 설정 후 프로그램 재시작이 필요합니다."},
            {4055, 10, 90, 50, 15, "녹취저장위치"},
            {Folder, 64, 90, 140, 15, TextField().With(EditSetReadOnly, 1)},
            {FindButton, 208, 90, 42, 15, Becomes<CESFlatButton>("찾기")},
            {SaveButton, 109, 114, 42, 15, Becomes<CESFlatButton>("저장")},
        });
    return form;
}

}  // namespace

const MessageTable& CVOVarezDown::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, FindButton, &CVOVarezDown::ChooseFolder)
                                          .On(WM_BUTTON_CLICK, SaveButton, &CVOVarezDown::Save);
    return table;
}

CVOVarezDown::CVOVarezDown() : CESBaseDlgEx(Form()) {
    m_caption.points = 11;
}

BOOL CVOVarezDown::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    PutText(Minutes, GetPrivateProfileString(section, key, usualMinutes, SettingsFile("UserInfo.dat")));
    ShowFolder(GetRecordPath(GetMainID()));
    EnableControl(SaveButton, false);
    m_options.Load([this](const KeptRow& options) { OnOptions(options); });
    return TRUE;
}

void CVOVarezDown::OnOptions(const KeptRow& options) {
    EnableControl(SaveButton, true);
    CString folder = options.Text(tr3036::recordPath).Trim();
    if (folder.IsEmpty()) {
        folder = GetFolderToWrite("Pelta_RECORD");
        SetRecordPath(GetMainID(), folder);
        CreateDirectoryTree(folder);
    }
    ShowFolder(folder);
}

void CVOVarezDown::KeepHere(const CString& folder, const CString& minutes) {
    const bool isKept =
        CreateDirectoryTree(folder) && WritePrivateProfileString(section, key, minutes, SettingsFile("UserInfo.dat"));
    Tell(isKept ? "저장 되었습니다." : "이 컴퓨터에 저장하지 못했습니다. 저장위치를 확인해 주세요.");
}

void CVOVarezDown::ShowFolder(const CString& folder) {
    PutText(Folder, folder);
}

void CVOVarezDown::ChooseFolder() {
    const CString usual = GetFolderToWrite("Pelta_RECORD");
    if (!CreateDirectoryTree(usual)) return;
    if (const CString chosen = AskFolder(this, "저장위치를 선택하세요", usual); !chosen.IsEmpty()) ShowFolder(chosen);
}

CString CVOVarezDown::TakeMinutes() {
    CString minutes = TypedText(Minutes).Trim();
    if (std::atoi(minutes) < 5) minutes = usualMinutes;
    if (std::atoi(minutes) > 60) minutes = "60";
    PutText(Minutes, minutes);
    return minutes;
}

void CVOVarezDown::Save() {
    const CString minutes = TakeMinutes(), folder = TypedText(Folder).Trim();
    const char* const problem = folder.IsEmpty() ? "저장폴더를 선택해주세요."
                                : folder.GetLength() > tr3036::recordPath.width
                                    ? "저장폴더의 경로가 너무 깁니다.\n더 짧은 경로를 선택해 주세요."
                                    : nullptr;
    if (problem) {
        Tell(problem);
        return;
    }
    m_options.Save([folder](KeptRow& options) { options.Set(tr3036::recordPath, folder); },
                   [=, this](const KeptRow&) { KeepHere(folder, minutes); });
}
