#include "xlsexport/CWriteExcelFileDlg.h"

#include "common/paths.h"
#include "store/paths.h"
#include "uibase/dialog/CMeterbarMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

namespace {

enum Item {
    Folder = 4061,
    FileName = 4065,
    Suffix = 4066,
    SaveButton = 4067,
    CloseButton = 4068,
    FolderButton = 4071,
    Progress = 4076
};

const DialogForm& Form() {
    static const DialogForm form("엑셀 저장", 309, 105,
                                 {
                                     {4064, 10, 10, 40, 15, RightText("저장파일")},
                                     {FileName, 53, 10, 186, 15, TextField().With(EditSetLimitText, 200)},
                                     {Suffix, 242, 10, 57, 15, TextLabel()},
                                     {4060, 10, 29, 40, 15, RightText("저장경로")},
                                     {Folder, 53, 29, 226, 15, TextField().With(EditSetLimitText, 512)},
                                     {FolderButton, 282, 29, 17, 15, Becomes<CESFlatButton>("...")},
                                     {4062, 10, 48, 40, 15, RightText("진행상황")},
                                     {Progress, 53, 48, 246, 15, Becomes<CMeterbarMng>()},
                                     {SaveButton, 212, 80, 42, 15, Becomes<CESFlatButton>("저장")},
                                     {CloseButton, 257, 80, 42, 15, Becomes<CESFlatButton>("종료")},
                                 });
    return form;
}

}  // namespace

const MessageTable& CWriteExcelFileDlg::Messages() const {
    using C = CWriteExcelFileDlg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, FolderButton, &C::ChooseFolder)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_EXPORT_DONE, &C::OnSaved)
                                          .On(WM_BUTTON_CLICK, CloseButton, &C::CloseDialog);
    return table;
}

CWriteExcelFileDlg::CWriteExcelFileDlg(const char* title, const char* fileName, SheetTable table)
    : CESBaseDlgEx(Form()), m_fileName(fileName), m_table(std::move(table)), m_suffix("_" + GetTodayText() + ".xls") {
    m_title = title && *title ? title : Form().title;
    m_caption.border = 2;
}

BOOL CWriteExcelFileDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CString folder;
    ESPATHGetDownloadPath(folder);
    PutText(Folder, folder + "/");
    PutText(FileName, m_fileName);
    PutText(Suffix, m_suffix);
    return TRUE;
}

void CWriteExcelFileDlg::ChooseFolder() {
    const CString folder = AskFolder(this, "저장경로", TypedText(Folder));
    if (!folder.IsEmpty()) PutText(Folder, folder + "/");
}

void CWriteExcelFileDlg::Save() {
    if (m_table.rows.empty()) {
        Mention("저장할 데이터가 없습니다.");
        return;
    }
    const CString folder = TypedText(Folder), name = TypedText(FileName) + m_suffix, path = folder + name;
    const CString question = folder + " 위치에\r\n" + name + " 파일이 이미 있습니다.\r\n기존 파일을 바꾸시겠습니까?";
    if (GetPathType(path) != 0 && !Confirms(*this, question)) return;
    if (m_export.Write(m_table, path)) ShowProgress(true, 0);
}

void CWriteExcelFileDlg::ShowProgress(bool isWriting, int rows) {
    CWnd* bar = GetDlgItem(Progress);
    ProgressSetRange(bar, 0, static_cast<int>(m_table.rows.size()));
    ProgressSetPos(bar, rows);
    for (const int button : {SaveButton, CloseButton}) EnableControl(button, !isWriting);
}

void CWriteExcelFileDlg::OnSaved(WPARAM isWritten, LPARAM) {
    ShowProgress(false, isWritten ? static_cast<int>(m_table.rows.size()) : 0);
    m_export.TellOutcome(isWritten);
}
