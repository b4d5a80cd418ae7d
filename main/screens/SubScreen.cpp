#include "main/screens/SubScreen.h"

#include "main/CESMainDlg.h"
#include "main/functions/FunctionMenu.h"
#include "store/users.h"
#include "uibase/requests/waittexts.h"

namespace {

// Below a row, where its menu opens for the keyboard.
CPoint PlaceOf(CWnd* list, int row) {
    CRect cell;
    GridworkGetBodyCellRect(list, row, 0, &cell);
    CPoint place(cell.left, cell.bottom);
    list->ClientToScreen(place);
    return place;
}

}  // namespace

const MessageTable& SubScreen::Table() {
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_GRID_RCLICK, list, &SubScreen::OnRightClick)
                                          .On(WM_GRID_DBLCLK, list, &SubScreen::OnDoubleClick);
    return table;
}

BOOL SubScreen::PreTranslateMessage(MSG* message) {
    return (GetFocus() == List() && PressKey(*message)) || CESBaseDlgEx::PreTranslateMessage(message);
}

bool SubScreen::PressKey(const MSG& message) {
    if (message.message != WM_KEYDOWN && message.message != WM_SYSKEYDOWN) return false;
    const int row = GridworkGetBodyFocusRow(List());
    if (row < 0 && (message.wParam == VK_DOWN || message.wParam == VK_UP)) return ChooseFirstRow(), true;
    const bool asksForMenu = message.wParam == VK_APPS || (message.wParam == VK_F10 && IsKeyDown(VK_SHIFT));
    if (message.wParam == VK_RETURN)
        OpenRow(row);
    else if (asksForMenu)
        ShowRowMenu(row, PlaceOf(List(), row));
    else
        return false;
    return true;
}

void SubScreen::ChooseFirstRow() {
    GridworkSetBodyFocusRow(List(), 0);
    GridworkRedrawItems(List());
}

void SubScreen::Ask(const TrRequest& request, const std::function<void(const TrReply& reply)>& hears) {
    m_question.Ask(request, GetCurrentID(), [this, hears](const TrReply* reply) {
        if (reply && !reply->Failed())
            hears(*reply);
        else if (reply || !m_question.IsLost())
            Tell(reply ? reply->ErrorText() : CString(waittexts::noAnswer));
    });
}

void SubScreen::OnRightClick(GridCell cell) {
    ShowRowMenu(cell.row, GetCursorPos());
}

void SubScreen::ShowRowMenu(int row, CPoint screen) {
    if (row < 0 || row >= GridworkGetRowCount(List())) return;
    GridworkSetBodyFocusRow(List(), row);
    GridworkRedrawItems(List());
    ShowFunctionMenu(m_main, OnCaller, screen, CallerAt(row));
}

void SubScreen::OpenRow(int row) {
    if (row >= 0 && row < GridworkGetRowCount(List())) Open(row);
}

void SubScreen::Open(int row) {
    const std::vector<FunctionGroup> groups = FunctionsAt(Place::OnDoubleClick);
    if (!groups.empty()) m_main.OpenFunction(groups.front().functions.front(), CallerAt(row));
}
