#include "phonedlg/messaging/AttachedPictures.h"

#include "phonedlg/messaging/CESSubAddMmsImageDlg.h"

void AttachedPictures::Tell(const CString& error) const {
    m_window.Mention(error);
}

void AttachedPictures::Change(MessagePictures pictures) {
    ++m_changes;
    m_pictures = std::move(pictures);
    m_list.Show(m_pictures);
    m_onChange();
}

void AttachedPictures::Choose() {
    CESSubAddMmsImageDlg dialog(&m_window, m_pictures);
    if (dialog.DoModal() != IDOK) return;
    MessagePictures chosen;
    for (const MessagePicture& picture : dialog.Pictures()) {
        if (picture.file.IsEmpty() || CBitmap().LoadFile(picture.file, {1, 1}))
            chosen.push_back(picture);
        else
            Tell(picture.file + " 파일은 첨부가 불가능합니다");
    }
    Change(std::move(chosen));
}

void AttachedPictures::Take(const MessagePictures& pictures, PictureKind from) {
    Change(pictures);
    if (pictures.empty()) return;
    m_store.Fetch(from, pictures, [this, change = m_changes](const MessagePictures& fetched, const CString& error) {
        if (change != m_changes) return;
        Change(fetched);
        if (!error.IsEmpty()) Tell(error);
    });
}

void AttachedPictures::Upload(const MessagePictures& pictures, std::function<void(const MessagePictures& uploaded)> then) {
    m_uploading = m_window.HoldInput(HoldReason::Loads);
    m_store.Upload(m_kind, pictures, [=, this](const MessagePictures& uploaded, const CString& error) {
        m_uploading = nullptr;
        if (m_pictures == pictures) Change(uploaded);
        error.IsEmpty() ? then(uploaded) : Tell(error);
    });
}
