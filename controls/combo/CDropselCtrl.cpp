#include "controls/combo/CDropselCtrl.h"

#include "common/days.h"
#include "controls/combo/CDropselList.h"
#include "controls/combo/CESMonthList.h"
#include "controls/combo/Dropsel.h"
#include "controls/shared/colours.h"
#include "drawing/gdi/Paintkit.h"
#include "store/process.h"

#include <algorithm>
#include <utility>

namespace {

constexpr UINT editId = 1001;
constexpr COLORREF white = RGB(255, 255, 255), black = RGB(0, 0, 0);
constexpr int noDataWidth = 75;
constexpr int dateFontGrowth = 2, gapBesideDate = 3;

// Of what a field for days, months or years shows.
CString FirstDayOf(const CString& date) {
    constexpr const char* first = "yyyy0101";
    return date + CString(first).Mid(date.GetLength());
}

}  // namespace

const MessageTable& CDropselCtrl::Table() {
    static const MessageTable table = MessageTable::After(CESFieldFrame::Table())
                                          .On(WM_COMBO_CLOSELIST, &CDropselCtrl::Close)
                                          .On(WM_COMBO_LISTSELECT, &CDropselCtrl::OnChosen)
                                          .On(WM_EDIT_FULL, &CDropselCtrl::OnFull)
                                          .On(WM_SETFOCUS, &CDropselCtrl::OnSetFocus)
                                          .On(WM_KILLFOCUS, &CDropselCtrl::OnKillFocus)
                                          .On(WM_KEYDOWN, &CDropselCtrl::OnKeyDown)
                                          .On(WM_MOUSEWHEEL, &CDropselCtrl::OnMouseWheel)
                                          .On(WM_GETDLGCODE, &CDropselCtrl::OnGetDlgCode);
    return table;
}

CDropselCtrl::CDropselCtrl(CWnd* owner, int kind, const char* mask)
    : CESFieldFrame(owner), m_kind(kind), m_mask(mask), m_edit(*this), m_dateFace(GetDefaultFontName()) {}

CDropselCtrl::~CDropselCtrl() {
    Close();
    DestroyWindow();
}

void CDropselCtrl::BuildParts() {
    if (m_kind == ComboDayStep)
        MakeButtons({{PreviousDayButton, "or_combo_left_on.bmp", "or_combo_left_act.bmp", "or_combo_left_over.bmp"},
                     {NextDayButton, "or_combo_right_on.bmp", "or_combo_right_act.bmp", "or_combo_right_over.bmp"}},
                    false);
    else
        MakeButtons({{DropButton, "or_combo_on.bmp", "or_combo_act.bmp", "or_combo_over.bmp"}}, false);

    const DWORD style = WS_CHILD | WS_VISIBLE | WS_TABSTOP | ES_AUTOHSCROLL;
    m_edit.Create(m_kind == ComboDayStep ? style | ES_CENTER | ES_READONLY : style, CRect(), this, editId);
    if (m_kind == ComboDate) m_edit.SetMaskedFormat(m_mask);
    if (m_kind != ComboDayStep) return;
    m_edit.EnableInput(FALSE);
    m_dateFont.reset(ESGDIGetNameFont(m_hWnd, m_dateFace, m_datePoints + dateFontGrowth, FW_SEMIBOLD));
}

void CDropselCtrl::PlaceEdit() {
    const CRect client = GetClientRect();
    CRect place(CPoint(2, 1), CSize(LeftOfButtons() - 5, client.Height() - 3));
    if (m_kind == ComboDayStep) {
        const int left = Buttons().front()->GetSize().cx, right = Buttons().back()->GetSize().cx;
        place = {left > 0 ? left : gapBesideDate, 0, client.right - (right > 0 ? right : gapBesideDate), client.bottom};
    }
    m_edit.MoveWindow(place);
    m_edit.CentreText();
}

// Looks

CFont* CDropselCtrl::GetEditFont() const {
    return m_dateFont ? m_dateFont.get() : GetDrawFont();
}

void CDropselCtrl::RememberDateFont(int points, const char* face) {
    m_datePoints = points;
    m_dateFace = face;
}

void CDropselCtrl::SetDateColor(COLORREF colour) {
    m_dateColor = colour;
    Invalidate(FALSE);
}

void CDropselCtrl::SetActiveLook(BOOL active) {
    m_activeLook = active;
    Invalidate(FALSE);
}

COLORREF CDropselCtrl::BackColor() const {
    return ESGDIGetColor(IsWindowEnabled() && m_activeLook ? ComboBackColour : DisabledFieldColour);
}

COLORREF CDropselCtrl::BorderColor() const {
    return m_kind == ComboDayStep ? BackColor() : ESGDIGetColor(ComboBorderColour);
}

// While the edit is hidden, its text and the focus are shown here.
void CDropselCtrl::DrawText(CDC& dc) {
    Selected selected(dc, GetEditFont());
    dc.SetBkMode(TRANSPARENT);
    if (m_kind == ComboDayStep) return DrawDate(dc);
    if (m_editEnabled || !m_activeLook) return;

    CRect place(2, 2, LeftOfButtons() - 3, GetClientRect().bottom - 2);
    const bool isFocused = GetFocus() == this;
    if (isFocused) dc.FillSolidRect(place, GetSysColor(COLOR_HIGHLIGHT));
    dc.SetTextColor(isFocused ? white : black);
    dc.DrawText(m_edit.GetWindowText(), &place, DT_VCENTER | DT_SINGLELINE);
}

void CDropselCtrl::DrawDate(CDC& dc) {
    CRect place = GetClientRect();
    place.DeflateRect(2, 2);
    dc.SetTextColor(m_dateColor == CLR_NONE ? black : m_dateColor);
    dc.DrawText(m_edit.GetWindowText(), &place, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
    if (GetFocus() != this) return;
    CRect date = m_edit.GetWindowRect();
    ScreenToClient(date);
    date.DeflateRect(2, 2);
    dc.DrawFocusRect(date);
}

// Items and the choice

const ComboItem* CDropselCtrl::Item(int index) const {
    return index >= 0 && index < static_cast<int>(m_items.size()) ? &m_items[index] : nullptr;
}

const CString& CDropselCtrl::CurrentData() {
    if (m_data.IsEmpty()) m_data = CString(' ', noDataWidth);
    return m_data;
}

void CDropselCtrl::Reset() {
    Close();
    m_current = m_previous = -1;
    m_items.clear();
    m_data.Empty();
    ShowText("");
}

BOOL CDropselCtrl::Select(int index) {
    const ComboItem* item = Item(index);
    if (m_kind != ComboList || !item) return FALSE;
    m_previous = std::exchange(m_current, index);
    m_data = item->text;
    ShowChosen(m_data);
    return TRUE;
}

void CDropselCtrl::ShowText(const CString& text) {
    if (text.IsEmpty()) Close();
    m_edit.Show(text);
    if (!m_editEnabled) Invalidate(FALSE);
}

void CDropselCtrl::ShowChosen(const CString& text) {
    m_edit.ShowChoice(text);
    if (!m_editEnabled) Invalidate(FALSE);
}

void CDropselCtrl::EnableEdit(BOOL enable) {
    m_editEnabled = enable;
    m_edit.EnableInput(enable);
    m_edit.ShowWindow(enable ? SW_SHOW : SW_HIDE);
    Invalidate(FALSE);
}

void CDropselCtrl::SetText(const char* text) {
    m_current = 0;
    ShowText(text);
}

void CDropselCtrl::SetFormalText(const CString& text) {
    CString filled = text;
    filled.Remove(' ');
    m_current = filled.IsEmpty() ? -1 : 0;
    if (m_edit.GetMode() == CESMaskEdit::Mode::Masked) ShowText(m_edit.ApplyMask(text));
}

void CDropselCtrl::ShowDay(const CString& text) {
    const auto day = ReadDay(text);
    if (m_kind == ComboDayStep && !day) return;
    m_data = text;
    if (m_kind != ComboDayStep) return;
    m_current = 0;
    ShowText(WriteDayInWords(*day));
}

void CDropselCtrl::TakeDay(const CString& day) {
    ShowDay(day);
    Notify(WM_COMBO_TEXTCHANGE);
}

void CDropselCtrl::StepDay(int days) {
    const auto day = ReadDay(m_data);
    if (!day) return;
    TakeDay(WriteDay(::StepDay(*day, days)));
    Notify(WM_COMBO_SELECT, reinterpret_cast<LPARAM>(m_data.GetString()));
}

// The drop-down

void CDropselCtrl::Open() {
    if (m_popup) return;
    if (m_kind == ComboList) {
        auto list = std::make_unique<CDropselList>(*this, m_items, m_visibleRows);
        if (!list->Open(GetDrawFont(), GetWindowRect().Width() * m_dropWidth / 100, m_current)) return;
        m_popup = std::move(list);
        Notify(WM_COMBO_DROPDOWN);
        return;
    }
    const auto day = ReadDay(m_kind == ComboDate ? FirstDayOf(m_edit.GetFormalText(TRUE)) : m_data);
    auto calendar = std::make_unique<CESMonthList>(*this);
    if (calendar->Open(GetDrawFont(), day.value_or(GetLocalTime()))) m_popup = std::move(calendar);
}

void CDropselCtrl::Close() {
    if (!m_popup) return;
    std::exchange(m_popup, nullptr).reset();
    Notify(WM_COMBO_CLOSEUP);
}

void CDropselCtrl::OnChosen(WPARAM index, LPARAM) {
    const ComboItem* item = Item(static_cast<int>(index));
    if (!m_popup || (m_kind == ComboList && !item)) return;
    m_previous = std::exchange(m_current, static_cast<int>(index));
    m_data = m_kind == ComboList ? item->text : WriteDay(static_cast<CESMonthList&>(*m_popup).ChosenDay());
    const CString data = m_data;
    Close();
    if (m_kind == ComboDayStep) TakeDay(data);
    ShowChosen(m_kind == ComboList ? data : m_kind == ComboDate ? m_edit.ApplyMask(data) : m_edit.GetWindowText());
    Notify(WM_COMBO_SELECT, reinterpret_cast<LPARAM>(data.GetString()));
}

// What the user does

int CDropselCtrl::HitButton(CPoint point) const {
    const int button = CESFieldFrame::HitButton(point);
    return button == NoButton && m_kind == ComboList ? DropButton : button;
}

void CDropselCtrl::OnButton(int id) {
    if (id == PreviousDayButton || id == NextDayButton) {
        Close();
        return StepDay(id == NextDayButton ? 1 : -1);
    }
    if (!m_popup) return id == NoButton && m_kind != ComboDayStep ? void() : Open();
    if (m_kind != ComboDate) Close();
}

bool CDropselCtrl::OnEscape() {
    const bool wasOpen = m_popup != nullptr;
    Close();
    return wasOpen;
}

// TRUE: the key has done its work here.
bool CDropselCtrl::TakeKey(UINT key) {
    if (key == VK_TAB) {
        const HWND window = m_hWnd;  // the parent may take the whole control away
        return GetParent()->SendMessage(WM_EDIT_KEYDOWN, VK_TAB) || !IsWindow(window);
    }
    if (m_popup) return m_popup->OnKey(key);
    if (key != VK_DOWN) return false;
    Open();
    return true;
}

bool CDropselCtrl::TurnWheel(int delta) {
    if (m_popup) m_popup->OnWheel(delta);
    return m_popup != nullptr;
}

void CDropselCtrl::TextChanged(const CString& text) {
    if (!m_editEnabled) Invalidate(FALSE);
    if (text.IsEmpty())
        Close();
    else
        Notify(WM_COMBO_TEXTCHANGE);
}

void CDropselCtrl::OnFull() {
    Notify(WM_COMBO_FULL);
}

void CDropselCtrl::OnSetFocus(WPARAM from, LPARAM) {
    if (m_editEnabled) {
        m_edit.SetFocus();
        return;
    }
    Invalidate(FALSE);
    TellFocus(reinterpret_cast<HWND>(from));
}

void CDropselCtrl::OnKillFocus(WPARAM to, LPARAM) {
    Invalidate(FALSE);
    const HWND next = reinterpret_cast<HWND>(to);
    m_editEnabled ? CloseUnlessInside(next) : EditLostFocus(next);
}

void CDropselCtrl::EditLostFocus(HWND to) {
    CloseUnlessInside(to);
    if (to != m_hWnd) Notify(WM_EDIT_KILLFOCUS);
    TellFocusLost();
}

void CDropselCtrl::CloseUnlessInside(HWND focused) {
    if (m_popup && focused != m_hWnd && focused != m_edit.m_hWnd) PostMessage(WM_COMBO_CLOSELIST);
}

void CDropselCtrl::OnKeyDown(UINT key) {
    if (!TakeKey(key) && key == VK_TAB) LeaveByTab();
}

LRESULT CDropselCtrl::OnMouseWheel(WPARAM wParam, LPARAM) {
    return TurnWheel(GET_Y_LPARAM(static_cast<LPARAM>(wParam))) ? 0 : Default();
}
