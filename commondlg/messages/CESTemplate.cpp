#include "commondlg/messages/CESTemplate.h"

#include "transactions/messages.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/mainwindow.h"

namespace {

enum Item { Subject = 4049, ClearButton = 4050, TextFrame = 4055, Text = 4059, Length = 4061, Slash, Kind, SaveButton = 4148 };
constexpr COLORREF band = RGB(247, 246, 246), frame = RGB(175, 175, 175), separator = RGB(102, 102, 102);
constexpr int bandHeight = 27, separatorDistance = 47;  // below the text, in dialog units
constexpr int longestShortMessage = 90;

FinishedControl InBand(COLORREF colour, UINT align = DT_LEFT) {
    return TextLabel()
        .With(LabelSetLabelTextColor, colour, 0)
        .With(LabelSetLabelBackColor, band, 0)
        .With(LabelSetFontBold, 1)
        .With(LabelSetAlign, align | DT_VCENTER | DT_SINGLELINE);
}

const DialogForm& Form() {
    static const DialogForm form("문자발송 내용 편집", 196, 340,
                                 {
                                     {Subject, 6, 6, 184, 13, TextLabel()},
                                     {4051, 5, 30, 98, 13, "문구 자동변환 안내"},
                                     {4052, 5, 47, 71, 13, "* 공통적용"},
                                     {4053, 12, 59, 100, 13, "{이름} = 고객명"},
                                     {4054, 12, 71, 100, 13, "{담당} = 담당자"},
                                     {TextFrame, 5, 90, 184, 162, "", true},
                                     {Text, 11, 93, 172, 155,
                                      TextField(FieldPlain, ES_MULTILINE | ES_AUTOVSCROLL | ES_WANTRETURN)
                                          .With(EditSetLimitText, tr3023::text.width)
                                          .With(EditMultiAutoReturnLine, 0)
                 .With(EditSetDrawBorder, 0)},
                                     {Length, 11, 258, 46, 15, InBand(RGB(219, 24, 22), DT_RIGHT)},
                                     {Slash, 59, 258, 5, 15, InBand(RGB(31, 31, 31))},
                                     {Kind, 65, 258, 24, 15, InBand(RGB(51, 123, 182))},
                                     {ClearButton, 126, 258, 57, 15, Becomes<CESFlatButton>("다시 쓰기")},
                                     {SaveButton, 149, 312, 40, 17, Becomes<CESFlatButton>("저장")},
                                 });
    return form;
}

bool IsShort(const CString& text) {
    return text.GetLength() <= longestShortMessage;
}

}  // namespace

const MessageTable& CESTemplate::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_ERASEBKGND, &CESTemplate::OnEraseBkgnd)
                                          .On(WM_EDIT_CHANGE, Text, &CESTemplate::ShowLength)
                                          .On(WM_BUTTON_CLICK, ClearButton, &CESTemplate::Clear)
                                          .On(WM_BUTTON_CLICK, SaveButton, &CESTemplate::Save)
                                          .On(WM_SERVER_REPLY, 3023, &CESTemplate::OnSaved);
    return table;
}

CESTemplate::CESTemplate(EditedMessage message, const CString& title) : CESBaseDlgEx(Form()), m_message(std::move(message)) {
    m_title = title.IsEmpty() ? CString(Form().title) : title;
}

BOOL CESTemplate::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    LabelSetText(Control<CCaptionkitMng>(Subject), "제목 : " + m_message.subject, 0);
    LabelSetText(Control<CCaptionkitMng>(Slash), "/", 0);
    EditSetWindowText(Control<CTypefieldMng>(Text), m_message.text, 1);
    ShowLength();
    GetDlgItem(Text)->SetFocus();
    return FALSE;
}

// A frame around the text and the band below it, and a line above the button.
BOOL CESTemplate::OnEraseBkgnd(CDC& dc) {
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

void CESTemplate::Clear() {
    EditSetWindowText(Control<CTypefieldMng>(Text), "", 1);
    ShowLength();
    GetDlgItem(Text)->SetFocus();
}

void CESTemplate::ShowLength() {
    const CString text = Control<CTypefieldMng>(Text).GetEditText();
    LabelSetText(Control<CCaptionkitMng>(Length), CString::Formatted("%d Bytes", text.GetLength()), 1);
    LabelSetText(Control<CCaptionkitMng>(Kind), IsShort(text) ? "SMS" : "LMS", 1);
}

void CESTemplate::Save() {
    const CString text = Control<CTypefieldMng>(Text).GetEditText();
    TrRequest request(3023, tr3023::length, m_hWnd);
    request.Text(tr3023::userKey, m_user.userKey.Text()).Text(tr3023::companyId, m_user.companyId.Text());
    request.Text(tr3023::storedKey, m_message.key).Text(tr3023::kind, IsShort(text) ? "1" : "2").Text(tr3023::when, "C");
    request.Number(tr3023::textLength, text.GetLength()).Text(tr3023::text, text);
    request.AddRow(tr3023::recipients)
        .Text(tr3023::recipient::customerKey, m_message.customerKey)
        .Text(tr3023::recipient::number, m_message.number);
    m_saving.Ask(request);
}

void CESTemplate::OnSaved(const TrReply& reply) {
    if (!m_saving.Accepts(reply)) return;
    if (IsWindow(m_message.notifies)) ::SendMessage(m_message.notifies, WM_OPEN_FUNCTION, 0, 0);
    CloseDialog();
}
