/*
 * Runs a text field made of a frame, one inner edit, a hint and, depending on the kind, buttons or
 * a Caps Lock warning. The constructor picks the edit, BuildParts creates the windows and
 * PlaceEdit fits the edit beside the buttons. The edit reports back through EditChanged,
 * EditGotFocus and EditLostFocus, and the field turns these into messages to its owner. Text set
 * by the program is marked with m_isSet so that it is not announced as a change. Spin buttons and
 * the arrow keys meet in CountUp and CountDown.
 */
#include "controls/edit/CTypefieldCtrl.h"

#include "controls/shared/colours.h"
#include "drawing/gdi/Paintkit.h"

#include <cmath>

namespace {

constexpr UINT editId = 1001;
constexpr COLORREF white = RGB(255, 255, 255);
constexpr int multiLineMargin = 4;

}  // namespace

const MessageTable& CTypefieldCtrl::Table() {
    static const MessageTable table = MessageTable::After(CESFieldFrame::Table())
                                          .On(WM_SETFOCUS, &CTypefieldCtrl::OnSetFocus)
                                          .On(WM_GETDLGCODE, &CTypefieldCtrl::OnGetDlgCode)
                                          .On(WM_EDIT_KEYDOWN, VK_UP, &CTypefieldCtrl::CountUp)
                                          .On(WM_EDIT_KEYDOWN, VK_DOWN, &CTypefieldCtrl::CountDown)
                                          .On(WM_EDIT_INPUT, &CTypefieldCtrl::PassOn<WM_EDIT_INPUT>)
                                          .On(WM_EDIT_FULL, &CTypefieldCtrl::PassOn<WM_EDIT_FULL>)
                                          .On(WM_EDIT_ENTER, &CTypefieldCtrl::PassOn<WM_EDIT_ENTER>)
                                          .On(WM_EDIT_SETFOCUS, &CTypefieldCtrl::PassOn<WM_EDIT_SETFOCUS>)
                                          .On(WM_EDIT_KILLFOCUS, &CTypefieldCtrl::PassOn<WM_EDIT_KILLFOCUS>);
    return table;
}

// Exactly one of the two edits is made, by ES_MULTILINE, and it stays for the field's life. Other
// code relies on this: where one pointer is null the other is not.
CTypefieldCtrl::CTypefieldCtrl(CWnd* owner, int kind, DWORD editStyle)
    : CESFieldFrame(owner), m_kind(kind), m_editStyle(editStyle) {
    if (editStyle & ES_MULTILINE)
        m_multi = std::make_unique<CESMultiEdit>(*this);
    else
        m_single = std::make_unique<CESChildEdit>(*this);
}

CTypefieldCtrl::~CTypefieldCtrl() {
    // Done here, while the edits and this class's overrides still exist; messages sent during
    // destruction can still reach them.
    DestroyWindow();
}

CEdit* CTypefieldCtrl::GetEdit() {
    if (m_single) return m_single.get();
    return m_multi.get();
}

void CTypefieldCtrl::BuildParts() {
    const DWORD style = m_editStyle | WS_CHILD | WS_VISIBLE | WS_TABSTOP | WS_CLIPCHILDREN;
    // The edit comes first, because the hint and the Caps Lock warning are attached to it.
    m_multi ? m_multi->Create(style, this, editId) : m_single->Create(style, this, editId);
    m_hint.Create(GetEdit());

    switch (m_kind) {
        case FieldPassword: m_capsLockWarning.Create(this, GetEdit()); break;
        case FieldSearchSpin:
            MakeButtons({{SpinUpButton, "or_spin_up.bmp", "or_spin_up_act.bmp", "or_spin_up.bmp"},
                         {SpinDownButton, "or_spin_down.bmp", "or_spin_down_act.bmp", "or_spin_down.bmp"},
                         {SearchButton, "or_search_on.bmp", "or_search_act.bmp", "or_search_on.bmp"}},
                        true);
            break;
        case FieldSpin:
            MakeButtons({{SpinUpButton, "or_spin_up.bmp", "or_spin_up_act.bmp", "or_spin_up.bmp"},
                         {SpinDownButton, "or_spin_down.bmp", "or_spin_down_act.bmp", "or_spin_down.bmp"}},
                        true);
            break;
        case FieldNumberSearch:
            MakeButtons({{ClearButton, "ClearNum_default.bmp", "ClearNum_default.bmp", "ClearNum_hover.bmp"},
                         {FindButton, "FindNum_default.bmp", "FindNum_default.bmp", "FindNum_hover.bmp"}},
                        true);
            if (m_single) m_single->UseGrouping(FALSE);
            if (m_single) m_single->ReformatOnFocusLoss(FALSE);
            break;
    }
}

// Leaves room for the border and the buttons, and moves a single line down to centre it. In a 100
// by 24 client with buttons from 80, the edit starts as (2, 1, 77, 22), 21 high; a font height of
// 12 gives (21 - 12) / 2 = 4.5, rounded to 5, so it moves to (3, 6, 78, 27).
void CTypefieldCtrl::PlaceEdit() {
    const CRect client = GetClientRect();
    CRect place(2, 1, LeftOfButtons() - 3, client.bottom - 2);
    if (m_multi) place.DeflateRect(multiLineMargin, multiLineMargin);
    LOGFONT font;
    // lfHeight is negative when it gives the character height, hence the abs. A font taller than
    // the space moves nothing up.
    if (m_single && GetDrawFont() && GetDrawFont()->GetLogFont(&font))
        place.OffsetRect(1, std::max(0, static_cast<int>(std::floor((place.Height() - std::abs(font.lfHeight)) / 2.0 + 0.5))));
    // Cut to the client area, since the shift can push the bottom edge out: 27 becomes 24 in the
    // example above.
    GetEdit()->MoveWindow(place & client);
}

// Looks

COLORREF CTypefieldCtrl::BackColor() const {
    // The disabled colour goes before one that was set, which returns once the field is enabled.
    if (!IsWindowEnabled()) return ESGDIGetColor(DisabledFieldColour);
    return m_backColor == CLR_NONE ? white : m_backColor;
}

COLORREF CTypefieldCtrl::BorderColor() const {
    // Without a border the edge is painted in the background colour and so disappears.
    return m_drawBorder ? ESGDIGetColor(EditBorderColour) : BackColor();
}

void CTypefieldCtrl::ShowEnabled(BOOL enabled) {
    TakeBackColor();
    if (m_single) m_single->SetBackBrush(enabled);
}

void CTypefieldCtrl::SetBackColor(COLORREF colour) {
    m_backColor = colour;
    TakeBackColor();
    Redraw();
}

// The brush and the hint are given a fixed colour, so this must run whenever BackColor() may
// answer differently: after a new colour and after enabling or disabling.
void CTypefieldCtrl::TakeBackColor() {
    m_backBrush.CreateSolidBrush(BackColor());
    m_hint.SetBackColor(BackColor());
}

void CTypefieldCtrl::SetDrawBorder(BOOL draw) {
    m_drawBorder = draw;
    Redraw();
}

void CTypefieldCtrl::EnableEdit(BOOL enable) {
    m_enabled = enable;
    // The multi-line edit is disabled as a window of its own; the single-line one checks
    // IsEditEnabled() as characters arrive.
    if (m_multi) m_multi->EnableWindow(enable);
    EnableWindow(enable);
}

// Text

void CTypefieldCtrl::SetText(const char* text, bool select) {
    // EN_CHANGE arrives during SetWindowText, so the flag needs to cover just that call.
    m_isSet = true;
    GetEdit()->SetWindowText(text);
    m_isSet = false;
    m_hint.ShowWhenEmpty();
    // A multi-line edit sends no EN_CHANGE for text set this way, so its scroll bar has to be
    // brought up to date here, as the hint is above.
    if (m_multi) m_multi->UpdateScrollBar();
    if (m_single && select) m_single->SetSel(0, -1);
}

// Does nothing in a multi-line field.
void CTypefieldCtrl::SetNumber(double number) {
    m_isSet = true;
    if (m_single) m_single->SetNumber(number);
    m_isSet = false;
}

CString CTypefieldCtrl::GetText() {
    return m_multi && m_shownLines ? m_multi->GetShownLines() : GetEdit()->GetWindowText();
}

void CTypefieldCtrl::EditChanged() {
    // Runs for the program's text too: the hint depends on what the edit holds, not on who put it
    // there.
    m_hint.ShowWhenEmpty();
    if (!m_isSet) Notify(WM_EDIT_CHANGE);
}

void CTypefieldCtrl::EditGotFocus(HWND from) {
    m_hint.ShowWindow(SW_HIDE);
    TellFocus(from);
}

void CTypefieldCtrl::EditLostFocus(HWND to) {
    m_hint.ShowWhenEmpty();
    m_capsLockWarning.Update();
    // Focus going to the frame itself is not a loss, as OnSetFocus hands it straight back to the
    // edit.
    if (to != m_hWnd) TellFocusLost();
}

BOOL CTypefieldCtrl::PreTranslateMessage(MSG* message) {
    // Checked with each message that passes, so that pressing Caps Lock shows without a handler of
    // its own.
    m_capsLockWarning.Update();
    return CESFieldFrame::PreTranslateMessage(message);
}

void CTypefieldCtrl::OnButton(int id) {
    if (id == SearchButton || id == FindButton) Notify(WM_EDIT_SEARCH);
    if (id == ClearButton) Notify(WM_EDIT_CLEAR);
    if (id == SpinUpButton) CountUp();
    if (id == SpinDownButton) CountDown();
}

void CTypefieldCtrl::CountUp() {
    // The check also guards m_single, and it matters for the arrow keys, which come here from
    // fields of any kind.
    if (HasSpinButtons()) m_single->Count(m_up.step, m_up.bound);
}

void CTypefieldCtrl::CountDown() {
    // The step is kept as the caller gave it and negated here: the default of 1 down to 0 becomes
    // Count(-1, 0).
    if (HasSpinButtons()) m_single->Count(-m_down.step, m_down.bound);
}
