#include "starter/parts/CMessageBox.h"

#include "common/pixels.h"
#include "platform/controls/standard.h"
#include "platform/paint/CDC.h"
#include "platform/system/dialogs.h"
#include "platform/window/application.h"

#include <algorithm>

namespace {

struct Button {
    int id;
    const char* caption;
    int result;
};
constexpr Button allButtons[] = {{1031, "중단", IDABORT}, {1033, "다시시도", IDRETRY}, {1029, "무시", IDIGNORE},
                                 {1008, "확인", IDOK},    {1025, "예", IDYES},         {1027, "아니요", IDNO},
                                 {1015, "취소", IDCANCEL}};
constexpr int textId = 1120, textPoints = 10, buttonTypeBits = 0xF;

const DialogTemplate& Form() {
    static const DialogTemplate form = [] {
        DialogTemplate result{"", 183, 75, {}, WS_POPUP | DS_CENTER | DS_SETFONT};
        for (const Button& button : allButtons)
            result.items.push_back({"Button", button.caption, button.id, 0, 0, 42, 17, WS_TABSTOP | BS_OWNERDRAW, 0, true});
        result.items.push_back({"Static", "", textId, 0, 0, 0, 0, SS_CENTER | SS_NOPREFIX});
        return result;
    }();
    return form;
}

const std::vector<int>& ButtonsOf(int type) {
    static const std::vector<int> sets[] = {{1008},       {1008, 1015}, {1031, 1033, 1029}, {1025, 1027, 1015},
                                            {1025, 1027}, {1033, 1015}};
    const auto set = static_cast<std::size_t>(type & buttonTypeBits);
    return sets[set < std::size(sets) ? set : 0];
}

// At 100 percent.
constexpr int margin = 15, textTop = 10, buttonBottom = 70, buttonGap = 20, heightBesideText = 110;

}  // namespace

int ShowStarterMessage(const char* title, const char* text, int type) {
    const int result = static_cast<int>(CMessageBox(title, text, type).DoModal());
    return result > 0 ? result : IDCANCEL;
}

const MessageTable& CMessageBox::Messages() const {
    static const MessageTable table = MessageTable::After(CESNCDrawDlg::Table()).On(WM_COMMAND, &CMessageBox::OnButton);
    return table;
}

CMessageBox::CMessageBox(const char* title, const char* text, int type)
    : CESNCDrawDlg(Form()), m_title(title), m_text(text), m_buttons(ButtonsOf(type)) {}

BOOL CMessageBox::OnInitDialog() {
    CESNCDrawDlg::OnInitDialog();
    SetWindowText(m_title);

    CreateBoldFont(m_font, textPoints);
    CClientDC dc(this);
    dc.SelectObject(&m_font);
    CRect text;
    dc.DrawText(m_text, &text, DT_CALCRECT | DT_EXTERNALLEADING | DT_NOPREFIX);
    const CSize button = GetDlgItem(m_buttons.front())->GetWindowRect().Size();
    const int count = static_cast<int>(m_buttons.size());
    const int width = std::max<int>(text.Width(), count * button.cx + Pixels(buttonGap) * (count + 1)) + 2 * Pixels(margin);

    SetWindowPos(nullptr, 0, 0, width, text.Height() + Pixels(heightBesideText), SWP_NOMOVE | SWP_NOZORDER);
    GetDlgItem(textId)->MoveWindow(1, Pixels(textTop), width - 4, text.Height() + Pixels(textTop));
    GetDlgItem(textId)->SetFont(&m_font);
    SetDlgItemText(textId, m_text);
    PlaceButtons(text.Height() + Pixels(buttonBottom) - button.cy, width / 2);
    CenterWindow(GetMainWindow());
    GetDlgItem(m_buttons.front())->SetFocus();
    return FALSE;
}

void CMessageBox::PlaceButtons(int top, int middle) {
    const int count = static_cast<int>(m_buttons.size());
    const int width = GetDlgItem(m_buttons.front())->GetWindowRect().Width();
    int left = middle - (count * width + (count - 1) * Pixels(buttonGap)) / 2;
    for (const int id : m_buttons) {
        CWnd* button = GetDlgItem(id);
        button->SetWindowPos(nullptr, left, top, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_SHOWWINDOW);
        left += width + Pixels(buttonGap);
    }
}

BOOL CMessageBox::PreTranslateMessage(MSG* message) {
    if (message->message != WM_KEYDOWN || message->wParam != VK_RETURN) return CESNCDrawDlg::PreTranslateMessage(message);
    const CWnd* focus = GetFocus();
    if (focus && focus != this && IsChild(focus)) OnButton(static_cast<WPARAM>(focus->GetDlgCtrlID()), 0);
    return TRUE;
}

void CMessageBox::OnButton(WPARAM wParam, LPARAM) {
    const auto button = std::ranges::find(allButtons, LOWORD(wParam), &Button::id);
    if (button != std::end(allButtons) && HIWORD(wParam) == BN_CLICKED) EndDialog(button->result);
    if (wParam == IDCANCEL) OnCancel();  // Escape
}
