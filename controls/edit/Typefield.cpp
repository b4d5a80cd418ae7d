/*
 * Plain functions through which callers work a text field they hold as a CWnd*. Each casts the
 * pointer back to CTypefieldCtrl and passes the call to the field or to its inner edit. Masks,
 * number formats and valid characters exist only in the single-line edit; for a multi-line field
 * those setters do nothing and the getters leave the caller's string as it was.
 */
#include "controls/edit/Typefield.h"

#include "controls/edit/CTypefieldCtrl.h"
#include "controls/shared/colours.h"
#include "drawing/gdi/Paintkit.h"

namespace {

// Not checked: ctrl must be a non-null pointer from CreateTypefieldCtrl.
CTypefieldCtrl& Field(CWnd* ctrl) {
    return static_cast<CTypefieldCtrl&>(*ctrl);
}
// Null for a multi-line field, so each caller tests it.
CESChildEdit* Single(CWnd* ctrl) {
    return Field(ctrl).Single();
}

}  // namespace

// The caller owns the result and ends it with DestroyTypefieldCtrl. ES_MULTILINE in editStyle
// decides which edit it holds, and this cannot be changed later.
CWnd* CreateTypefieldCtrl(CWnd* owner, int kind, int editStyle) {
    return new CTypefieldCtrl(owner, kind, static_cast<DWORD>(editStyle));
}

int DestroyTypefieldCtrl(CWnd* ctrl) {
    delete ctrl;
    return 1;
}

// Looks

void EditSetParentFont(CWnd* ctrl, CFont** normal, CFont** bold) {
    Field(ctrl).SetParentFonts(normal, bold);
    Field(ctrl).ApplyFont();
}

void EditSetControlFont(CWnd* ctrl, int points, const char* face) {
    Field(ctrl).SetControlFonts(ctrl, points, face);
    Field(ctrl).ApplyFont();
}

void EditSetFontBold(CWnd* ctrl, int bold) {
    Field(ctrl).SetBold(bold);
    Field(ctrl).ApplyFont();
}

void EditSetEditColor(CWnd* ctrl, COLORREF text, COLORREF back) {
    // SetEditColor takes the background first, the other way round from this function. The field
    // gets the background as well, since it paints the area around the edit.
    if (CESChildEdit* edit = Single(ctrl)) edit->SetEditColor(back, text, TRUE);
    Field(ctrl).SetBackColor(back);
}

void EditSetDrawBorder(CWnd* ctrl, int draw) {
    Field(ctrl).SetDrawBorder(draw);
}

void EditSetInitailText(CWnd* ctrl, const char* hint) {
    Field(ctrl).SetHint(hint);
}

// What may be typed

void EditSetMaskedFormat(CWnd* ctrl, const char* mask) {
    if (CESChildEdit* edit = Single(ctrl)) edit->SetMaskedFormat(mask);
}

void EditSetNumberUnit(CWnd* ctrl, int digits, int decimals) {
    if (CESChildEdit* edit = Single(ctrl)) edit->SetNumberUnit(digits, decimals);
}

void EditSetInputMinus(CWnd* ctrl, int allow) {
    if (CESChildEdit* edit = Single(ctrl)) edit->AllowMinus(allow);
}

void EditSetModifyStyle(CWnd* ctrl, DWORD remove, DWORD add) {
    if (CESChildEdit* edit = Single(ctrl)) edit->ModifyStyle(remove, add);
}

void EditAddValidChar(CWnd* ctrl, unsigned ch) {
    if (CESChildEdit* edit = Single(ctrl)) edit->AddValidChar(ch);
}

void EditRemoveValidChar(CWnd* ctrl) {
    if (CESChildEdit* edit = Single(ctrl)) edit->RemoveValidChars();
}

int EditSetLimitText(CWnd* ctrl, int chars) {
    return static_cast<int>(Field(ctrl).GetEdit()->SendMessage(EM_LIMITTEXT, static_cast<WPARAM>(chars)));
}

// Whichever edit the field has gets the flag; the other pointer is null.
void EditEnableInput(CWnd* ctrl, int enable) {
    if (CESChildEdit* edit = Single(ctrl)) edit->EnableInput(enable);
    if (CESMultiEdit* edit = Field(ctrl).Multi()) edit->EnableInput(enable);
}

// Goes further than the edit's read-only style: the whole control is disabled too, and enabled
// again when readOnly is 0. A single-line edit also takes the disabled background, or CLR_NONE to
// drop it.
int EditSetReadOnly(CWnd* ctrl, int readOnly) {
    if (CESChildEdit* edit = Single(ctrl))
        edit->SetEditColor(readOnly ? ESGDIGetColor(DisabledFieldColour) : CLR_NONE, CLR_NONE, TRUE);
    Field(ctrl).GetEdit()->SetReadOnly(readOnly);
    ctrl->EnableWindow(!readOnly);
    return 1;
}

void EditSetEnableEdit(CWnd* ctrl, int enable) {
    Field(ctrl).EnableEdit(enable);
}

int EditGetEnableEdit(CWnd* ctrl) {
    return Field(ctrl).IsEditEnabled();
}

// Text

void EditSetWindowText(CWnd* ctrl, const char* text, int plain) {
    // plain is the reverse of select: with 0, a single-line edit has its new text selected.
    Field(ctrl).SetText(text, !plain);
}

void EditGetEditText(CWnd* ctrl, CString* out) {
    *out = Field(ctrl).GetText();
}

// Counts each break between displayed lines as one, not as the two characters of "\r\n". "ab" and
// "cd" on two lines give 4 + 1 = 5. Wrapped lines count as well, since GetLineCount goes by what
// is displayed.
int EditGetTextLength(CWnd* ctrl) {
    CString text = Field(ctrl).GetText();
    text.Replace("\r\n", "");
    const CESMultiEdit* edit = Field(ctrl).Multi();
    return text.GetLength() + (edit ? edit->GetLineCount() - 1 : 0);
}

// With 0, EditGetEditText returns the text as the edit holds it; otherwise each displayed line
// ends in a break. A single-line field ignores it.
int EditMultiAutoReturnLine(CWnd* ctrl, int flag) {
    Field(ctrl).UseShownLines(flag);
    return flag;
}

void EditGetFormalText(CWnd* ctrl, CString* out, int useMask) {
    if (const CESChildEdit* edit = Single(ctrl)) *out = edit->GetFormalText(useMask);
}

void EditGetFormalTextContainSpace(CWnd* ctrl, CString* out, int useMask) {
    if (const CESChildEdit* edit = Single(ctrl)) *out = edit->GetFormalTextContainSpace(useMask);
}

// Numbers

void EditSetNumber(CWnd* ctrl, const char* number) {
    Field(ctrl).SetNumber(static_cast<double>(NumberInput::Value(number)));
}

double EditGetNumber(CWnd* ctrl) {
    const CESChildEdit* edit = Single(ctrl);
    // A multi-line field gives 0.0, which cannot be told from a real zero.
    return edit ? edit->GetNumber() : 0.0;
}

void EditGetNumberString(CWnd* ctrl, CString* out) {
    if (const CESChildEdit* edit = Single(ctrl)) *out = edit->GetNumberString();
}

void EditGetNumberPowString(CWnd* ctrl, CString* out) {
    if (const CESChildEdit* edit = Single(ctrl)) *out = edit->GetNumberPowString();
}

// step is added per click or arrow key, with upper as the bound; it takes effect only in the kinds
// that have spin buttons.
CWnd* EditSetSpinUpValue(CWnd* ctrl, double step, double upper) {
    Field(ctrl).SetSpinUp({step, upper});
    return ctrl;
}

// Give step as a positive number: CountDown negates it, so 5 and 0 become Count(-5, 0).
CWnd* EditSetSpinDnValue(CWnd* ctrl, double step, double lower) {
    Field(ctrl).SetSpinDown({step, lower});
    return ctrl;
}

void EditSetSpinChange(CWnd*, int, double, int, int) {}
