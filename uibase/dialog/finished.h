#pragma once

#include "common/screen.h"
#include "platform/controls/standard.h"
#include "platform/paint/CDC.h"
#include "uibase/dialog/CCaptionkitMng.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/CESGroupMng.h"
#include "uibase/dialog/CTypefieldMng.h"
#include "uibase/dialog/DialogForm.h"

// The words in which dialogs describe their controls.

inline FinishedControl Button(ClickpadStyle style, const char* text, ClickpadBorder border = NoBorder) {
    return Becomes<CClickpadMng>(static_cast<int>(style))
        .With(ButtonSetBorderStyle, border)
        .With(ButtonSetText, text, 0)
        .With(ButtonSetControlFont, 9, "");
}

inline FinishedControl Radio(const char* text) {
    return Button(RadioButton, text);
}

inline FinishedControl BoldButton(const char* text, bool isEnabled) {
    return Becomes<CESFlatButton>(text).With(ButtonSetFontBold, 1).With(ButtonEnableWindow, isEnabled);
}

inline FinishedControl IconButton(const char* picture, const char* tip) {
    return Becomes<CClickpadMng>(PushButton)
        .With(ButtonSetBorderStyle, NoBorder)
        .With(ButtonSetImage, ImageForScreen(picture), 0, 0)
        .With(ButtonSetToolTipMsg, tip);
}

inline FinishedControl TextField(int kind = FieldPlain, int editStyle = 0) {
    return Becomes<CTypefieldMng>(kind, editStyle).With(EditSetControlFont, 9, "");
}

// Several lines, read as they were typed.
inline FinishedControl LinesField(int longest) {
    return TextField(FieldPlain, ES_MULTILINE | ES_AUTOVSCROLL | ES_WANTRETURN)
        .With(EditMultiAutoReturnLine, 0)
        .With(EditSetLimitText, longest);
}

inline FinishedControl Combo(int kind = ComboList, const char* mask = "") {
    return Becomes<CDropselMng>(kind, mask).With(ComboSetControlFont, 9, "").With(ComboSetEnableEdit, kind != ComboList);
}

inline FinishedControl DateField() {
    return Becomes<CESCalendar>("9999/99/99");
}

inline FinishedControl GroupBox(const char* caption) {
    return Becomes<CESGroupMng>().With(GroupSetControlFont, 9, "").With(GroupSetGroupCation, caption, 0);
}

// A text that changes, or that looks different from the others.
inline FinishedControl TextLabel(const char* text = "") {
    return Becomes<CCaptionkitMng>().With(LabelSetControlFont, 9, "").With(LabelSetUseDspFocus, 0).With(LabelSetText, text, 0);
}

// A thin line along the bottom of its place.
inline FinishedControl ThinLine(COLORREF colour) {
    constexpr void (*makeThin)(CWnd*) = [](CWnd* label) {
        CRect place = label->GetWindowRect();
        label->GetParent()->ScreenToClient(place);
        label->MoveWindow(place.left, place.bottom - 1, place.Width(), 1);
    };
    return TextLabel().With(LabelSetLabelBackColor, colour, 0).With(makeThin);
}

inline FinishedControl RightText(const char* text) {
    return TextLabel(text).With(LabelSetAlign, DT_RIGHT | DT_VCENTER | DT_SINGLELINE);
}
