#include "uibase/messagebox/CESMessageBox.h"

#include "common/pixels.h"
#include "platform/system/dialogs.h"
#include "store/process.h"
#include "uibase/dialog/CClickpadMng.h"

#include <algorithm>

namespace {

enum Item { Abort = 1026, Retry = 1028, Ignore = 1030, Ok = 1022, Yes = 1032, No = 1034, Cancel = 1047, Text = 1120 };

constexpr int gap = 10, margin = 30, textTop = 62, buttonsBelowText = 72, heightBesideText = 125;

FormControl Button(int id, const char* caption) {
    return {id, 0, 0, 42, 17, Becomes<CESFlatButton>(caption), true};
}

const DialogForm& Form() {
    static const DialogForm form = [] {
        DialogForm result("", 225, 104,
                          {Button(Abort, "중단"), Button(Retry, "다시시도"), Button(Ignore, "무시"), Button(Ok, "확인"),
                           Button(Yes, "예"), Button(No, "아니요"), Button(Cancel, "취소")});
        result.items.push_back({"Static", "", Text, 0, 0, 0, 0, SS_CENTER | SS_NOPREFIX});
        result.exStyle = WS_EX_TOPMOST;
        return result;
    }();
    return form;
}

int AnswerOf(int button) {
    switch (button) {
        case Ok: return IDOK;
        case Cancel: return IDCANCEL;
        case Abort: return IDABORT;
        case Retry: return IDRETRY;
        case Ignore: return IDIGNORE;
        case Yes: return IDYES;
        case No: return IDNO;
        default: return 0;
    }
}

const std::vector<int>& ButtonsOf(UINT type) {
    static const std::vector<int> sets[] = {{Ok},      {Ok, Cancel},    {Abort, Retry, Ignore}, {Yes, No, Cancel},
                                            {Yes, No}, {Retry, Cancel}, {Abort, Retry, Ignore}, {Abort, Retry, Ignore}};
    return sets[type & 7];
}

}  // namespace

const MessageTable& CESMessageBox::Messages() const {
    static const MessageTable table = MessageTable::After(Table()).On(WM_BUTTON_CLICK, &CESMessageBox::OnButton);
    return table;
}

CESMessageBox::CESMessageBox(CWnd* parent, const char* text, const char* caption, UINT type)
    : CESBaseDlgEx(Form()), m_text(text), m_buttons(ButtonsOf(type)), m_isSecondUsual(type & MB_DEFBUTTON2), m_over(parent) {
    m_title = caption && *caption ? caption : "Pelta";
    m_caption.drawn = false;
    m_caption.border = 2;
}

// A window that is minimised comes up, so that one sees whose question it is.
int CESMessageBox::DoModal() {
    m_answers = true;
    m_parent = m_over;
    if (CWnd* const asking = m_over ? m_over->GetTopLevelParent() : nullptr; asking && asking->IsIconic())
        asking->ShowWindow(SW_RESTORE);
    return CESBaseDlgEx::DoModal();
}

BOOL CESMessageBox::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    m_font.reset(ESGDIGetNameFont(m_hWnd, GetDefaultFontName(), 10, FW_SEMIBOLD));

    const CRect text = MeasureText();
    const CSize button = GetDlgItem(Yes)->GetWindowRect().Size();
    const int buttons = static_cast<int>(m_buttons.size()) * (button.cx + Pixels(gap)) + Pixels(gap);
    const int content = std::max<int>(buttons, text.Width());
    SetWindowPos(&wndTopMost, 0, 0, content + 2 * Pixels(margin), text.Height() + Pixels(heightBesideText), SWP_NOMOVE);

    CWnd& shown = *GetDlgItem(Text);
    shown.SetFont(m_font.get());
    shown.SetWindowText(m_text);
    shown.MoveWindow(Pixels(margin), Pixels(textTop), content, text.Height());
    PlaceButtons(text.Height() + Pixels(buttonsBelowText));

    if (m_over) m_over->BringWindowToTop();
    CenterWindow(m_over ? m_over : GetMainFrame());
    GetDlgItem(m_isSecondUsual && m_buttons.size() > 1 ? m_buttons[1] : m_buttons.front())->SetFocus();
    return FALSE;
}

// Lines are broken only where they would leave the screen.
CRect CESMessageBox::MeasureText() {
    CClientDC dc(this);
    const Selected font(dc, m_font.get());
    CRect text;
    dc.DrawText(m_text, &text, DT_CALCRECT | DT_EXTERNALLEADING | DT_NOPREFIX);
    const int widest = GetWorkArea(m_over ? m_over->GetWindowRect().TopLeft() : CPoint()).Width() * 2 / 3;
    if (text.Width() <= widest) return text;
    text = CRect(0, 0, widest, 0);
    dc.DrawText(m_text, &text, DT_CALCRECT | DT_EXTERNALLEADING | DT_NOPREFIX | DT_WORDBREAK);
    return text;
}

void CESMessageBox::PlaceButtons(int top) {
    const CSize size = GetDlgItem(Yes)->GetWindowRect().Size();
    const int row = static_cast<int>(m_buttons.size()) * (size.cx + Pixels(gap)) - Pixels(gap);
    int left = GetWindowRect().Width() / 2 - row / 2;
    for (const int id : m_buttons) {
        CWnd& button = *GetDlgItem(id);
        button.MoveWindow(left, top, size.cx, size.cy);
        button.ShowWindow(SW_SHOW);
        left += size.cx + Pixels(gap);
    }
}

void CESMessageBox::OnButton(WPARAM id, LPARAM) {
    const int answer = AnswerOf(static_cast<int>(id));
    if (!answer) return;
    if (!m_answers) return void(DestroyWindow());
    EndDialog(answer);
    const bool hasToWait = !IsWindowVisible();
    if (hasToWait && answer == IDYES && goesOnAtOnce) goesOnAtOnce();
}
