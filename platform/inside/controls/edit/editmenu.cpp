/*
 * Builds a popup menu in which each command's id is the message that carries it out, and sends the
 * chosen one to the window. Entries without text become separators.
 */
#include "platform/inside/controls/edit/editmenu.h"

#include "platform/controls/CMenu.h"
#include "platform/controls/standard.h"
#include "platform/system/clipboard.h"
#include "platform/text/codepage.h"

void OpenEditMenu(CWnd& window, const EditField& field, CPoint screen) {
    const bool isWritable = !field.Is(ES_READONLY);
    const bool hasSelection = !field.Text().Selection().IsEmpty();
    // A password must not get to the clipboard, though it may still be deleted.
    const bool isReadable = hasSelection && !field.Is(ES_PASSWORD);
    const struct {
        UINT message;
        const char* text;
        bool isPossible;
    } commands[] = {
        {WM_UNDO, "실행 취소", isWritable && field.Text().CanUndo()},
        {},
        {WM_CUT, "잘라내기", isWritable && isReadable},
        {WM_COPY, "복사", isReadable},
        {WM_PASTE, "붙여넣기", isWritable && IsClipboardFormatAvailable(CF_TEXT)},
        {WM_CLEAR, "삭제", isWritable && hasSelection},
        {},
        {EM_SETSEL, "모두 선택", field.Text().Length() > 0},
    };

    CMenu menu;
    menu.CreatePopupMenu();
    for (const auto& [message, text, isPossible] : commands) {
        if (text)
            menu.AppendMenu(MF_STRING | (isPossible ? 0 : MF_GRAYED), message, Cp949FromUtf8(text).c_str());
        else
            menu.AppendMenu(MF_SEPARATOR);
    }
    // The handle is taken beforehand because the window may be gone once the menu closes; the
    // object is not touched after that.
    const HWND target = window.m_hWnd;
    const auto chosen = static_cast<UINT>(menu.TrackPopupMenu(TPM_RETURNCMD | TPM_RIGHTBUTTON, screen.x, screen.y, &window));
    // 0 means that nothing was chosen; for EM_SETSEL, 0 and -1 select the whole text.
    if (chosen) SendMessage(target, chosen, 0, chosen == EM_SETSEL ? -1 : 0);
}
