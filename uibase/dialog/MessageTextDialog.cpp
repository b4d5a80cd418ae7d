#include "uibase/dialog/MessageTextDialog.h"

#include "transactions/messages.h"
#include "uibase/dialog/finished.h"

#include <algorithm>

namespace {

constexpr COLORREF band = RGB(247, 246, 246), frame = RGB(175, 175, 175), separator = RGB(102, 102, 102);
constexpr int bandHeight = 27, separatorDistance = 47;  // below the text, in dialog units

FinishedControl InBand(COLORREF colour, UINT align = DT_LEFT) {
    return TextLabel()
        .With(LabelSetLabelTextColor, colour, 0)
        .With(LabelSetLabelBackColor, band, 0)
        .With(LabelSetFontBold, 1)
        .With(LabelSetAlign, align | DT_VCENTER | DT_SINGLELINE);
}

}  // namespace

DialogForm MessageTextDialog::Form(const char* title, int saveButton, int longest, std::vector<FormControl> more) {
    std::vector<FormControl> controls = {
        {Subject, 6, 6, 184, 13, TextLabel()},
        {FirstHint, 5, 30, 98, 13, "문구 자동변환 안내"},
        {FirstHint + 1, 5, 47, 71, 13, "* 공통적용"},
        {FirstHint + 2, 12, 59, 100, 13, "{이름} = 고객명"},
        {FirstHint + 3, 12, 71, 100, 13, "{담당} = 담당자"},
        {TextFrame, 5, 90, 184, 162, "", true},
        {Text, 11, 93, 172, 155, LinesField(longest).With(EditSetDrawBorder, 0)},
        {Length, 11, 258, 46, 15, InBand(RGB(219, 24, 22), DT_RIGHT)},
        {Slash, 59, 258, 5, 15, InBand(RGB(31, 31, 31))},
        {Kind, 65, 258, 24, 15, InBand(RGB(51, 123, 182))},
        {ClearButton, 120, 257, 57, 15, Becomes<CESFlatButton>("다시 쓰기")},
        {saveButton, 143, 312, 34, 17, Becomes<CESFlatButton>("저장")},
    };
    std::ranges::move(more, std::back_inserter(controls));
    return DialogForm(title, 196, 340, std::move(controls));
}

const MessageTable& MessageTextDialog::Table() {
    using C = MessageTextDialog;
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_ERASEBKGND, &C::OnEraseBkgnd)
                                          .On(WM_EDIT_CHANGE, Text, &C::ShowLength)
                                          .On(WM_BUTTON_CLICK, ClearButton, &C::Clear);
    return table;
}

BOOL MessageTextDialog::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    PutText(Slash, "/");
    GetDlgItem(Text)->SetFocus();
    return FALSE;
}

// A frame around the text and the band below it, and a line above the button.
BOOL MessageTextDialog::OnEraseBkgnd(CDC& dc) {
    CRect text = GetDlgItem(TextFrame)->GetWindowRect();
    ScreenToClient(text);
    const auto pixels = [&](int units) { return units * text.Height() / 162; };
    const CRect client = GetClientRect();
    dc.FillSolidRect(client, RGB(255, 255, 255));
    dc.FillSolidRect(CRect(text.left, text.top, text.right, text.bottom + pixels(bandHeight)), frame);
    dc.FillSolidRect(CRect(text.left + 1, text.top + 1, text.right - 1, text.bottom), RGB(255, 255, 255));
    dc.FillSolidRect(CRect(text.left + 1, text.bottom + 1, text.right - 1, text.bottom + pixels(bandHeight) - 1), band);
    const int line = text.bottom + pixels(separatorDistance);
    dc.FillSolidRect(CRect(text.left, line, text.right, line + 2), separator);
    return TRUE;
}

void MessageTextDialog::Clear() {
    SetText("");
    GetDlgItem(Text)->SetFocus();
}

void MessageTextDialog::SetText(const CString& text) {
    CString lines = text;
    lines.Remove('\r');
    lines.Replace("\n", "\r\n");
    PutText(Text, lines);
    ShowLength();
}

CString MessageTextDialog::Typed() const {
    return TypedText(Text);
}

int MessageTextDialog::SentKind() const {
    return HasPictures() ? 3 : AsSent(Typed()).GetLength() <= longestSms ? 1 : 2;
}

void MessageTextDialog::ShowLength() {
    constexpr const char* kinds[] = {"SMS", "LMS", "MMS"};
    PutText(Length, CString::Formatted("%d Bytes", AsSent(Typed()).GetLength()));
    PutText(Kind, kinds[SentKind() - 1]);
}
