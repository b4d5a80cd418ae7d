#pragma once

#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/CTypefieldMng.h"
#include "uibase/dialog/DialogForm.h"

// The controls as the system's windows use them: nine points in the user's face.

inline FinishedControl Button(ClickpadStyle style, const char* text, ClickpadBorder border = NoBorder) {
    return Becomes<CClickpadMng>(static_cast<int>(style))
        .With(ButtonSetBorderStyle, border)
        .With(ButtonSetText, text, 0)
        .With(ButtonSetControlFont, 9, "");
}

inline FinishedControl Field(int kind = FieldPlain, int editStyle = 0) {
    return Becomes<CTypefieldMng>(kind, editStyle).With(EditSetControlFont, 9, "");
}

inline FinishedControl Combo(int kind = ComboList, const char* mask = "") {
    return Becomes<CDropselMng>(kind, mask).With(ComboSetControlFont, 9, "");
}
