#include "phonedlg/messaging/CESMakeTemplateDlg.h"

#include "phonedlg/messaging/beside.h"
#include "phonedlg/messaging/CESSubAddTempColDlg.h"
#include "phonedlg/messaging/MessageDraft.h"
#include "store/automatic.h"
#include "transactions/messages.h"
#include "uibase/messagebox/unsaved.h"

namespace {

enum Item {
    Title = 4066,
    Text = 4053,
    Counter = 4058,
    ClearButton = 4059,
    PlaceholdersButton = 4062,
    Pictures = 4102,
    RemoveButton = 4070,
    AttachButton = 4069,
    Separator = 4060,
    SaveButton = 4061
};

// The window for new templates is higher, as it has some help above the text.
std::vector<FormControl> Controls(bool isNew) {
    const auto y = [isNew](int making, int changing) { return isNew ? making : changing; };
    std::vector<FormControl> controls = {{4065, 11, y(8, 11), 30, 15, "제목 :"},
                                         {Title, 44, y(8, 11), 155, 15, TextField().With(EditSetLimitText, tr3004::title.width)}};
    const auto add = [&](const FormControl& control) { controls.push_back(control); };
    if (isNew) {
        add({4054, 11, 27, 101, 13, "문구 자동변환 안내"});
        add({4055, 11, 42, 137, 13, "* 공통 적용 예시"});
        add({4056, 17, 56, 137, 13, "{이름} = 고객명"});
        add({4057, 17, 69, 137, 13, "{이메일} = 고객이메일"});
    }
    add({PlaceholdersButton, 95, y(85, 31), 107, 15, Becomes<CESFlatButton>("문구 자동변환 항목 선택")});
    add({Text, 8, y(103, 48), 193, 98, MessageTextField().With(EditSetDrawBorder, 1).With(EditSetInitailText, "")});
    add({Counter, 13, y(202, 149), 132, 15, "", true});
    if (isNew) add({ClearButton, 150, 203, 52, 15, Becomes<CESFlatButton>("다시 쓰기")});
    add({4107, 8, y(221, 170), 87, 15, "첨부된 이미지 목록"});
    add({RemoveButton, 97, y(223, 172), 50, 15, Becomes<CESFlatButton>("전체 삭제")});
    add({AttachButton, 148, y(223, 172), 56, 15, Becomes<CESFlatButton>("이미지 첨부")});
    add({Pictures, 7, y(240, 189), 197, 82, ""});
    add({Separator, 7, y(325, 275), 193, 8, "", true});
    add({SaveButton, 165, y(335, 289), 39, 15, Becomes<CESFlatButton>("저장")});
    return controls;
}

const DialogForm& Form(bool isNew) {
    static const DialogForm making("템플릿 만들기", 211, 357, Controls(true)),
        changing("템플릿 내용 수정하기", 210, 312, Controls(false));
    return isNew ? making : changing;
}

// The templates 기본1 and 기본2 are the user's basic messages, which other windows offer.
void KeepBasicText(const CString& userId, const MessageTemplate& saved) {
    for (const int number : {1, 2})
        if (saved.title == CString::Formatted("기본%d", number)) SetBaseMsgTemplate(userId, number, saved.text);
}

}  // namespace

const MessageTable& CESMakeTemplateDlg::Messages() const {
    using C = CESMakeTemplateDlg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_PAINT, &C::OnPaint)
                                          .On(WM_EDIT_CHANGE, Text, &C::OnChange)
                                          .On(WM_EDIT_RCLICK, Text, &C::OfferPlaceholders)
                                          .On(WM_BUTTON_CLICK, PlaceholdersButton, &C::ShowPlaceholders)
                                          .On(WM_BUTTON_CLICK, ClearButton, &C::Clear)
                                          .On(WM_BUTTON_CLICK, AttachButton, &C::ChoosePictures)
                                          .On(WM_BUTTON_CLICK, RemoveButton, &C::RemovePictures)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save);
    return table;
}

CESMakeTemplateDlg::CESMakeTemplateDlg(CWnd* owner, const _ESUserInfo& author, MessageTemplate changed)
    : CESBaseDlgEx(Form(changed.key.IsEmpty()), owner),
      m_author(author),
      m_template(std::move(changed)),
      m_text(*this, {Text, 0, Counter}, m_author),
      m_pictures(*this, m_author, PictureKind::Template, [this] { m_text.SetHasPictures(!m_pictures.IsEmpty()); }) {
    m_title = Form(IsNew()).title;
}

BOOL CESMakeTemplateDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    m_pictures.ShowIn(Pictures);
    PutText(Title, m_template.title);
    m_text.SetText(m_template.text);
    m_pictures.Take(m_template.pictures, PictureKind::Template);
    m_template = Written();
    CenterWindow(GetParent());
    GetDlgItem(Title)->SetFocus();
    return FALSE;
}

bool CESMakeTemplateDlg::HasUnsaved() const {
    const MessageTemplate written = Written();
    const MessageDraft typed{.text = written.text, .pictures = written.pictures},
        saved{.text = m_template.text, .pictures = m_template.pictures};
    return (!written.title.IsEmpty() && written.title != m_template.title) || !typed.IsWithin(saved);
}

void CESMakeTemplateDlg::OnPaint() {
    CPaintDC dc(this);
    CRect line = GetDlgItem(Separator)->GetWindowRect();
    ScreenToClient(line);
    dc.FillSolidRect(CRect(line.left, line.bottom - 2, line.right, line.bottom), RGB(102, 102, 102));
    m_text.Draw(dc);
}

void CESMakeTemplateDlg::ShowPlaceholders() {
    if (CESSubAddTempColDlg* panel = OpenBeside<CESSubAddTempColDlg>(*this, m_text)) panel->Begin();
}

void CESMakeTemplateDlg::Clear() {
    PutText(Title, "");
    m_text.SetText("");
    GetDlgItem(Title)->SetFocus();
}

MessageTemplate CESMakeTemplateDlg::Written() const {
    return {m_template.key, TypedText(Title).Trim(), m_text.Text().TrimRight(), m_pictures.All()};
}

void CESMakeTemplateDlg::Save() {
    const MessageTemplate written = Written();
    if (written.title.IsEmpty() || written.text.IsEmpty()) return Tell("템플릿의 제목과 내용을 입력 후 저장하세요");
    if (IsNew() && !Confirms(*this, "템플릿 내용을 저장하시겠습니까?")) return;
    const Hold hold = HoldInput(HoldReason::Saves);
    m_pictures.Upload(written.pictures, [this, written, hold](const MessagePictures& uploaded) {
        Send({written.key, written.title, written.text, uploaded});
    });
}

void CESMakeTemplateDlg::Send(const MessageTemplate& written) {
    const auto hear = [this, written](SaveEnd end, const SavedRequests&) {
        if (end != SaveEnd::Done) return;
        m_template = written;
        Tell("저장 완료");
        if (!IsNew() && !HasUnsaved()) EndDialog(IDOK);
    };
    m_saving.Send({SaveRequest(written, m_author)}, hear,
                  [written, userId = m_author.userId.Text()] { KeepBasicText(userId, written); });
}
