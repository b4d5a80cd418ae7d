#pragma once

#include "common/letterscale.h"
#include "common/palette.h"
#include "uibase/dialog/finished.h"

// What the dialogs of phone windows have beside the usual controls.

inline void SetPicture(CWnd* button, const CString& name) {
    const CString normal = ImageBesideLetters(*button, name + "_default.bmp"),
                  hovered = ImageBesideLetters(*button, name + "_hover.bmp");
    ButtonSetImageDirect(button, normal, normal, normal, "", hovered, 0);
}

// 75 by 15 units large, as its picture has 112 by 24 pixels at 100 percent.
inline FinishedControl PictureButton(const char* picture) {
    return Becomes<CClickpadMng>(PushButton).With(ButtonSetBorderStyle, NoBorder).With(SetPicture, CString(picture));
}

inline FinishedControl CentredLabel(int points, COLORREF colour) {
    return TextLabel()
        .With(LabelSetControlFont, points, "")
        .With(LabelSetFontBold, 1)
        .With(LabelSetLabelTextColor, colour, 0)
        .With(LabelSetAlign, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
}

inline FinishedControl BoldLabel(const char* text) {
    return TextLabel(text).With(LabelSetFontBold, 1);
}

inline FinishedControl TextBlock() {  // of several lines
    return TextLabel().With(LabelSetUsedMultiline).With(LabelSetAlign, DT_WORDBREAK);
}
