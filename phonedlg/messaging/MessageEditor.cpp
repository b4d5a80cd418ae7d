/*
 * Holds the text and pictures of one message together, so that a window can fill them from a draft
 * or a template and read them back as a draft. A change in the pictures is reported to the text
 * field, whose counter names the kind of message. Pictures from a template carry a mark, by which
 * choosing another template or clearing the text drops them while the user's own stay.
 */
#include "phonedlg/messaging/MessageEditor.h"

#include "store/records.h"

#include <algorithm>

const char* UnsentQuestion(bool isSending, bool isUploading) {
    if (isSending)
        return "문자를 발송하는 중입니다.\n이미 요청한 문자는 취소되지 않습니다. 결과는 문자 내역에서 확인하세요.\n"
               "창을 닫으면 나머지는 발송되지 않습니다.\n닫으시겠습니까?";
    if (isUploading) return "문자를 발송하는 중입니다.\n창을 닫으면 발송되지 않습니다.\n닫으시겠습니까?";
    return "보내지 않은 내용이 있습니다.\r\n보내지 않고 닫으시겠습니까?";
}

// The callback uses m_text, which is declared before m_pictures and so is built first; keep the
// two members in that order.
MessageEditor::MessageEditor(CESBaseDlgEx& window, Items items, const _ESUserInfo& user, PictureKind kind)
    : m_window(window),
      m_items(items),
      m_user(user),
      m_kind(kind),
      m_text(window, items.text, user),
      m_pictures(window, user, kind, [this] { m_text.SetHasPictures(!m_pictures.IsEmpty()); }) {}

void MessageEditor::Begin() {
    m_pictures.ShowIn(m_items.pictures);
    m_text.Advertise(false);
}

void MessageEditor::Show(const MessageDraft& draft) {
    m_text.Advertise(draft.isAdvertisement);
    m_text.SetText(draft.text);
    m_pictures.Take(draft.pictures, m_kind);
}

void MessageEditor::Use(const MessageTemplate& chosen) {
    const MessageDraft written = MessageDraft::OfSent(chosen.text, m_user.userId.Text());
    m_text.Advertise(written.isAdvertisement);
    m_text.SetText(written.text);
    MessagePictures pictures = OwnPictures();
    for (const MessagePicture& picture : chosen.pictures)
        pictures.push_back({.file = picture.file, .address = MessageAddressOf(picture.address), .isOfTemplate = true});
    // The user's own pictures come first in the list, so the cut falls on the template's: with a
    // limit of three, two own pictures and two of the template lose the template's second.
    const bool isTooMany = pictures.size() > mostPictures;
    if (isTooMany) pictures.resize(mostPictures);
    m_pictures.Take(pictures, PictureKind::Template);
    if (isTooMany) m_window.Mention("이미지는 3장까지 첨부할 수 있습니다.\n템플릿의 이미지 일부는 첨부하지 않았습니다.");
}

void MessageEditor::ClearText() {
    m_text.SetText("");
    if (OwnPictures().size() < m_pictures.All().size()) m_pictures.Take(OwnPictures(), m_kind);
    m_window.GetDlgItem(m_items.text.text)->SetFocus();
}

MessageDraft MessageEditor::Draft() const {
    return {.text = m_text.Text(), .isAdvertisement = m_text.IsAdvertisement(), .pictures = m_pictures.All()};
}

MessagePictures MessageEditor::OwnPictures() const {
    MessagePictures own = m_pictures.All();
    std::erase_if(own, &MessagePicture::isOfTemplate);
    return own;
}
