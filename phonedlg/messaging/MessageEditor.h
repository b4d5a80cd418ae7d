#pragma once

#include "phonedlg/messaging/AttachedPictures.h"
#include "phonedlg/messaging/MessageDraft.h"
#include "phonedlg/messaging/MessageField.h"
#include "phonedlg/messaging/MessageTemplate.h"
#include "store/records.h"

// What the user is asked before the window of a message closes that isn't sent, or not to everybody yet.
const char* UnsentQuestion(bool isSending, bool isUploading = false);

// The text and the pictures that a window lets its user write, filled and read as one.
class MessageEditor {
public:
    struct Items {
        MessageField::Items text;
        int pictures;
    };

    MessageEditor(CESBaseDlgEx& window, Items items, const _ESUserInfo& user, PictureKind kind);
    void Begin();  // once the window has its controls

    void Show(const MessageDraft& draft);
    void Use(const MessageTemplate& chosen);  // what the user has attached himself stays
    void ClearText();
    MessageDraft Draft() const;  // without recipients

    MessageField& Text() { return m_text; }
    AttachedPictures& Pictures() { return m_pictures; }
    const AttachedPictures& Pictures() const { return m_pictures; }

private:
    MessagePictures OwnPictures() const;

    CESBaseDlgEx& m_window;
    const Items m_items;
    const _ESUserInfo& m_user;
    const PictureKind m_kind;
    MessageField m_text;
    AttachedPictures m_pictures;
};
