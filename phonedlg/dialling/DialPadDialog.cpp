#include "phonedlg/dialling/DialPadDialog.h"

#include "common/formatting.h"
#include "common/letterscale.h"
#include "common/RowAt.h"
#include "phonedlg/frame/phonecontrols.h"
#include "platform/controls/standard.h"

#include <algorithm>

namespace {

constexpr CSize buttonSize(112, 24);
constexpr int buttonGap = 32, margin = 10;
constexpr int left = 4, width = 209;

}  // namespace

const MessageTable& DialPadDialog::Table() {
    static const MessageTable table = MessageTable::After(CVOVarezBase::Table())
                                          .On(WM_DIALPAD_KEY, &DialPadDialog::OnPadKey)
                                          .On(WM_EDIT_CLEAR, Number, &DialPadDialog::OnClear)
                                          .On(WM_GRID_CELLCLICK, Found, &DialPadDialog::OnFoundClick);
    return table;
}

FormControl DialPadDialog::NumberField(int top, const char* hint) {
    constexpr int longest = 40;
    return {Number, left, top,
            width,  20,   TextField(FieldNumberSearch).With(EditSetLimitText, longest).With(EditSetInitailText, hint)};
}

FormControl DialPadDialog::FoundList(int top, int height, int rows, GridColumn name, GridColumn number) {
    name.rate = 45, number.rate = 50;
    name.align = number.align = ColumnAlign::Left;
    return {Found,
            left,
            top,
            width,
            height,
            Becomes<CGridworkMng>(GridForm{.columns = {{.rate = 5}, name, number},
                                           .rows = rows,
                                           .headRows = 0,
                                           .bodyLines = BottomLine,
                                           .frame = AllLines,
                                           .emptyText = "검색 결과가 없습니다."})};
}

FormControl DialPadDialog::PadButton(int id, const char* picture) {
    return {id, 0, 0, 0, 0, PictureButton(picture)};
}

BOOL DialPadDialog::OnInitDialog() {
    CVOVarezBase::OnInitDialog();
    GetDlgItem(Number)->SetFocus();
    return FALSE;
}

void DialPadDialog::PlacePad(PadPlace place, const std::vector<int>& buttons) {
    const CSize client = GetClientRect().Size();
    const int aboveButtons = LetterPixels(*this, place.aboveButtons);
    CRect room(0, 0, client.cx, client.cy - LetterPixels(*this, margin + buttonSize.cy) - aboveButtons);
    for (const CWnd* item = GetWindow(GW_CHILD); item; item = item->GetWindow(GW_HWNDNEXT)) {
        CRect above = item->GetWindowRect();
        ScreenToClient(above);
        room.top = std::max(room.top, above.bottom);
    }
    m_pad.Create(room, client.cy / 2 + LetterPixels(*this, place.belowMiddle), this);
    CRect pad = m_pad.GetWindowRect();
    ScreenToClient(pad);
    const int count = static_cast<int>(buttons.size()), step = LetterPixels(*this, buttonSize.cx + buttonGap);
    int x = (client.cx - count * step + LetterPixels(*this, buttonGap)) / 2;
    for (const int id : buttons) {
        GetDlgItem(id)->MoveWindow(x, pad.bottom + aboveButtons, LetterPixels(*this, buttonSize.cx),
                                   LetterPixels(*this, buttonSize.cy));
        x += step;
    }
}

void DialPadDialog::SetNumber(const CString& number) {
    if (!IsWindow(m_hWnd)) return;  // the program has ended while a box stood open
    PutText(Number, number);
    GetDlgItem(Number)->SetFocus();
    if (CWnd* const edit = GetFocus()) edit->SendMessage(EM_SETSEL, static_cast<WPARAM>(number.GetLength()), number.GetLength());
}

void DialPadDialog::OnPadKey(WPARAM key, LPARAM) {
    SetNumber(Typed() + static_cast<char>(key));
    SendMessage(WM_EDIT_CHANGE, Number);  // as if it had been typed
}

CString DialPadDialog::Typed() const {
    return TypedText(Number).Trim();
}

CString DialPadDialog::TypedNumber() const {
    return PlainNumber(Typed());
}

void DialPadDialog::ClearFound() {
    m_found.clear();
    GridworkDeleteAllItem(GetDlgItem(Found));
    GridworkSetEmptyText(GetDlgItem(Found), "");
}

void DialPadDialog::AddFound(const std::vector<TrRow>& rows, Field number) {
    for (const TrRow& row : rows) m_found.push_back(row.Text(number));
    Control<CGridworkMng>(Found).AddRows(rows);
}

CString DialPadDialog::FoundNumber(int row) const {
    const CString* const number = RowAt(m_found, row);
    return number ? *number : CString();
}

BOOL DialPadDialog::PreTranslateMessage(MSG* message) {
    const bool isEnter = message->message == WM_KEYDOWN && message->wParam == VK_RETURN;
    if (!isEnter || GetFocus() != GetDlgItem(Found)) return CVOVarezBase::PreTranslateMessage(message);
    Choose(GridworkGetBodyFocusRow(GetDlgItem(Found)));
    return TRUE;
}

void DialPadDialog::Choose(int found) {
    const CString number = FoundNumber(found);
    if (!number.IsEmpty()) SetNumber(number);
}
