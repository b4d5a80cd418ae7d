/*
 * Plain functions through which callers work a combo they hold as a CWnd*. Each call casts the
 * pointer back to CDropselCtrl and passes the work to the control, to its inner edit or straight
 * to its item vector. Item lookups go through Value, which turns a missing item into an empty
 * string. CreateDropselCtrl hands out an object that the caller gives back to DestroyDropselCtrl.
 */
#include "controls/combo/Dropsel.h"

#include "common/keys.h"
#include "controls/combo/CDropselCtrl.h"
#include "store/options/lists.h"
#include "store/users.h"

#include <algorithm>

namespace {

// The cast is not checked: ctrl must be a non-null pointer that came from CreateDropselCtrl.
CDropselCtrl& Combo(CWnd* ctrl) {
    return static_cast<CDropselCtrl&>(*ctrl);
}
CDropselEdit& Edit(CWnd* ctrl) {
    return *Combo(ctrl).GetEdit();
}

// The order is the column number that ComboFindString takes, so it must not be changed.
constexpr CString ComboItem::*columns[] = {&ComboItem::text, &ComboItem::code, &ComboItem::code2};
// An index without an item gives an empty string, so an empty result can also mean an item whose
// column is empty.
CString Value(CWnd* ctrl, int index, CString ComboItem::*column) {
    const ComboItem* item = Combo(ctrl).Item(index);
    return item ? item->*column : CString();
}

}  // namespace

CWnd* CreateDropselCtrl(CWnd* owner, int kind, const char* mask) {
    return new CDropselCtrl(owner, kind, mask);
}

// Deletes through the base pointer, after which ctrl must not be used again.
int DestroyDropselCtrl(CWnd* ctrl) {
    delete ctrl;
    return 1;
}

// Looks

void ComboSetParentFont(CWnd* ctrl, CFont** normal, CFont** bold) {
    Combo(ctrl).SetParentFonts(normal, bold);
    Combo(ctrl).ApplyFont();
}

void ComboSetControlFont(CWnd* ctrl, int points, const char* face) {
    Combo(ctrl).RememberDateFont(points, face);
    Combo(ctrl).SetControlFonts(ctrl, points, face);
    // The calls before it only hand over the settings; ApplyFont comes last so that it works with
    // the new ones.
    Combo(ctrl).ApplyFont();
}

int ComboSetFontBold(CWnd* ctrl, int bold) {
    Combo(ctrl).SetBold(bold);
    return bold;
}

void ComboSetMonthTextColor(CWnd* ctrl, COLORREF colour) {
    Combo(ctrl).SetDateColor(colour);
}

void ComboSetActiveWindow(CWnd* ctrl, int active) {
    Combo(ctrl).SetActiveLook(active);
}

int ComboGetActiveWindow(CWnd* ctrl) {
    return Combo(ctrl).HasActiveLook();
}

int ComboEnableWindow(CWnd* ctrl, int enable) {
    ctrl->EnableWindow(enable);
    return 1;
}

int ComboSetViewRowCount(CWnd* ctrl, int rows) {
    Combo(ctrl).SetVisibleRows(rows);
    return rows;
}

int ComboSetDroppedWidth(CWnd* ctrl, int percent) {
    Combo(ctrl).SetDropWidth(percent);
    return percent;
}

// What may be typed

void ComboSetEnableEdit(CWnd* ctrl, int enable) {
    Combo(ctrl).EnableEdit(enable);
}

void ComboSetMaskedFormat(CWnd* ctrl, const char* mask) {
    Edit(ctrl).SetMaskedFormat(mask);
}

void ComboSetNumberUnit(CWnd* ctrl, int digits, int decimals) {
    Edit(ctrl).SetNumberUnit(digits, decimals);
}

void ComboSetInputMinus(CWnd* ctrl, int allow) {
    Edit(ctrl).AllowMinus(allow);
}

int ComboSetLimitText(CWnd* ctrl, int chars) {
    return static_cast<int>(Edit(ctrl).SendMessage(EM_LIMITTEXT, static_cast<WPARAM>(chars)));
}

// Items

void ComboAddString(CWnd* ctrl, const char* text, const char* code, const char* code2) {
    // Goes straight into the vector; neither the choice nor the shown text is touched here.
    Combo(ctrl).Items().push_back({text, code, code2});
}

// A negative index is ignored. One past the end is reached by padding with empty items: with 2
// items and index 5, the vector grows to 5 and the new item lands at 5, making 6.
void ComboInsertString(CWnd* ctrl, int index, const char* text, const char* code, const char* code2) {
    if (index < 0) return;
    auto& items = Combo(ctrl).Items();
    if (static_cast<std::size_t>(index) > items.size()) items.resize(static_cast<std::size_t>(index));
    items.insert(items.begin() + index, {text, code, code2});
}

void ComboDeleteString(CWnd* ctrl, int index) {
    auto& items = Combo(ctrl).Items();
    // Item() serves as the range check, since erasing at a bad index would be undefined.
    if (Combo(ctrl).Item(index)) items.erase(items.begin() + index);
}

void ComboResetContent(CWnd* ctrl) {
    Combo(ctrl).Reset();
}

int ComboGetCount(CWnd* ctrl) {
    return static_cast<int>(Combo(ctrl).Items().size());
}

// Returns the first exact match at or after start, or -1. A negative start counts as 0, and a
// column outside 0 to 2 finds nothing. To go on searching, pass the last hit plus 1.
int ComboFindString(CWnd* ctrl, int column, const char* text, int start) {
    if (column < 0 || column >= static_cast<int>(std::size(columns))) return -1;
    for (int index = std::max(0, start); index < ComboGetCount(ctrl); ++index)
        if (Value(ctrl, index, columns[column]) == text) return index;
    return -1;
}

// Tries an exact match over the whole list first, so that an item with the very same code wins
// over an earlier one that SameKey merely treats as equal. In the second pass items with an empty
// code, such as those ComboInsertString pads with, are passed over.
int ComboFindCode(CWnd* ctrl, const char* code) {
    const int same = ComboFindString(ctrl, 1, code, 0);
    if (same >= 0) return same;
    for (int index = 0; index < ComboGetCount(ctrl); ++index)
        if (const CString item = Value(ctrl, index, &ComboItem::code); !item.IsEmpty() && SameKey(item, code)) return index;
    return -1;
}

void ComboGetSelData(CWnd* ctrl, CString* out, int index) {
    *out = Value(ctrl, index, &ComboItem::text);
}

void ComboGetSelHideData(CWnd* ctrl, CString* out, int index) {
    *out = Value(ctrl, index, &ComboItem::code);
}

void ComboGetSelHideData2(CWnd* ctrl, CString* out, int index) {
    *out = Value(ctrl, index, &ComboItem::code2);
}

// Appends to the items already there, then restores the choice by its code.
void ComboSettingGroup(int mode, CWnd* ctrl) {
    // Kept as a code, not an index, because the code is what is looked up again after the groups
    // are added.
    const CString chosen = Value(ctrl, ComboGetCurSel(ctrl), &ComboItem::code);
    if (mode == 1) ComboAddString(ctrl, "전체", "%", "");
    std::vector<_ESGroupMng> groups;
    GetGroupMngList(GetCurrentID(), groups);
    for (const _ESGroupMng& group : groups) ComboAddString(ctrl, group.name.Text(), group.code.Text(), "");
    // Falls back to the first item when nothing was chosen or the code is not found: ComboFindCode
    // gives -1 and max makes it 0.
    ComboSetCurSel(ctrl, chosen.IsEmpty() ? 0 : std::max(0, ComboFindCode(ctrl, chosen)));
}

// The choice

int ComboSetCurSel(CWnd* ctrl, int index) {
    return Combo(ctrl).Select(index);
}

int ComboGetCurSel(CWnd* ctrl) {
    return Combo(ctrl).CurrentIndex();
}

int ComboGetPrevSel(CWnd* ctrl) {
    return Combo(ctrl).PreviousIndex();
}

int ComboIsComboSelect(CWnd* ctrl) {
    return ComboGetCurSel(ctrl) != -1;
}

void ComboGetCurData(CWnd* ctrl, CString* out) {
    *out = Combo(ctrl).CurrentData();
}

void ComboGetCurHideData(CWnd* ctrl, CString* out) {
    // Without a choice the index is -1, and the result then depends on Item() having nothing
    // there: Value gives an empty string.
    ComboGetSelHideData(ctrl, out, ComboGetCurSel(ctrl));
}

void ComboSetWindowText(CWnd* ctrl, const char* text) {
    Combo(ctrl).SetText(text);
}

void ComboGetWindowText(CWnd* ctrl, CString* out) {
    *out = Edit(ctrl).GetWindowText();
}

void ComboSetWindowTextFormal(CWnd* ctrl, const char* text) {
    Combo(ctrl).SetFormalText(text);
}

void ComboGetWindowTextFormal(CWnd* ctrl, CString* out) {
    *out = Edit(ctrl).GetFormalText(TRUE);
}

void ComboSetMoveMonthText(CWnd* ctrl, const char* yyyymmdd) {
    Combo(ctrl).ShowDay(yyyymmdd);
}
