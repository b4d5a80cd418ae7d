#include "phonedlg/messaging/CESSubAddTempColDlg.h"

#include "phonedlg/messaging/placeholders.h"

namespace {

enum Item { CancelButton = 4052, FirstBox = 4106, ApplyButton = 4116 };

const DialogForm& Form() {
    static const std::vector<CString> labels = [] {
        std::vector<CString> texts;
        for (const Placeholder& each : Placeholders()) texts.push_back(CString(each.meaning) + " : " + each.word);
        return texts;
    }();
    static const DialogForm form("템플릿 만들기", 153, 339, [] {
        std::vector<FormControl> controls;
        constexpr int top = 18, distance = 16;
        for (int i = 0; i < static_cast<int>(labels.size()); ++i)
            controls.push_back({FirstBox + i, 7, top + i * distance, 139, 15, Button(CheckButton, labels[i])});
        controls.push_back({CancelButton, 20, 310, 56, 15, Becomes<CESFlatButton>("취소")});
        controls.push_back({ApplyButton, 80, 310, 56, 15, Becomes<CESFlatButton>("적용")});
        return controls;
    }());
    return form;
}

}  // namespace

const MessageTable& CESSubAddTempColDlg::Messages() const {
    static const MessageTable table = [] {
        MessageTable rows = MessageTable::After(Table());
        for (int i = 0; i < static_cast<int>(Placeholders().size()); ++i)
            rows.On(WM_BUTTON_CLICK, FirstBox + i, &CESSubAddTempColDlg::OnBox);
        rows.On(WM_BUTTON_CLICK, CancelButton, &CESSubAddTempColDlg::Cancel)
            .On(WM_BUTTON_CLICK, ApplyButton, &CESSubAddTempColDlg::CloseDialog);
        return rows;
    }();
    return table;
}

CESSubAddTempColDlg::CESSubAddTempColDlg(CWnd* editor, MessageField& field) : CESBaseDlgEx(Form(), editor), m_field(field) {}

void CESSubAddTempColDlg::Begin() {
    m_before = m_field.Text();
    for (int i = 0; i < static_cast<int>(Placeholders().size()); ++i)
        ButtonSetCurrentState(GetDlgItem(FirstBox + i), m_before.Find(Placeholders()[i].word) >= 0);
}

void CESSubAddTempColDlg::OnBox(WPARAM box, LPARAM) {
    const char* const word = Placeholders()[box - FirstBox].word;
    CString text = m_field.Text();
    if (ButtonGetCurrentState(GetDlgItem(static_cast<int>(box))))
        text += word;
    else
        text.Replace(word, "");
    m_field.SetText(text);
}

void CESSubAddTempColDlg::Cancel() {
    m_field.SetText(m_before);
    CloseDialog();
}
