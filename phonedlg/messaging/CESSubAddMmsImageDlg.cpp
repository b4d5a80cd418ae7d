#include "phonedlg/messaging/CESSubAddMmsImageDlg.h"

#include "platform/system/dialogs.h"
#include "uibase/dialog/finished.h"

#include <algorithm>

namespace {

constexpr int fields[] = {4104, 4103, 4105};
enum Item { FirstButton = 4106, SecondButton, ThirdButton, AcceptButton = 4065 };

FinishedControl FileField() {
    return TextField().With(EditSetReadOnly, 1);
}

const DialogForm& Form() {
    static const DialogForm form("MMS 발송 이미지 첨부", 260, 88,
                                 {
                                     {fields[0], 10, 10, 176, 15, FileField()},
                                     {FirstButton, 190, 10, 60, 15, Becomes<CESFlatButton>("첨부파일1")},
                                     {fields[1], 10, 27, 176, 15, FileField()},
                                     {SecondButton, 190, 27, 60, 15, Becomes<CESFlatButton>("첨부파일2")},
                                     {fields[2], 10, 44, 176, 15, FileField()},
                                     {ThirdButton, 190, 44, 60, 15, Becomes<CESFlatButton>("첨부파일3")},
                                     {AcceptButton, 190, 66, 60, 15, Becomes<CESFlatButton>("이미지 첨부")},
                                 });
    return form;
}

}  // namespace

const MessageTable& CESSubAddMmsImageDlg::Messages() const {
    using C = CESSubAddMmsImageDlg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, FirstButton, &C::Choose)
                                          .On(WM_BUTTON_CLICK, SecondButton, &C::Choose)
                                          .On(WM_BUTTON_CLICK, ThirdButton, &C::Choose)
                                          .On(WM_BUTTON_CLICK, AcceptButton, &C::Accept);
    return table;
}

CESSubAddMmsImageDlg::CESSubAddMmsImageDlg(CWnd* parent, const MessagePictures& pictures) : CESBaseDlgEx(Form(), parent) {
    std::ranges::copy(pictures, m_places.begin());
}

BOOL CESSubAddMmsImageDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    Show();
    CenterWindow(GetParent());
    return TRUE;
}

void CESSubAddMmsImageDlg::Show() {
    bool isNext = true;  // a place opens when the one before it is taken
    for (int i = 0; i < mostPictures; ++i) {
        const MessagePicture& picture = m_places[i];
        const CString& file = picture.file.IsEmpty() ? picture.address : picture.file;
        PutText(fields[i], file);
        EnableControl(FirstButton + i, isNext || !file.IsEmpty());
        isNext = !file.IsEmpty();
    }
}

void CESSubAddMmsImageDlg::Choose(WPARAM button, LPARAM) {
    FileQuestion question;
    question.title = m_title;
    question.filter = "JPG Files (*.jpg)|*.jpg|All Files(*.*)|*.*|";
    const HWND window = m_hWnd;
    CString file = AskFileToOpen(this, question);
    if (!IsWindow(window)) return;
    if (file.FindOneOf(" ,") >= 0) {
        Tell("파일 명에 공백 또는 ','이 포함될 수 없습니다.");
        return;
    }
    file.Replace('\\', '/');
    m_places[button - FirstButton] = {file, ""};
    Show();
}

void CESSubAddMmsImageDlg::Accept() {
    std::ranges::copy_if(m_places, std::back_inserter(m_pictures),
                         [](const MessagePicture& place) { return !place.file.IsEmpty() || !place.address.IsEmpty(); });
    EndDialog(IDOK);
}
