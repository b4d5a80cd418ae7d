#pragma once

#include "phonedlg/messaging/CListImageCtrl.h"
#include "phonedlg/messaging/PictureStore.h"
#include "store/records.h"
#include "uibase/dialog/CESBaseDlgEx.h"

// The pictures that a window's message carries, with the list that shows them. The user hears what fails.
class AttachedPictures {
public:
    AttachedPictures(CESBaseDlgEx& window, const _ESUserInfo& user, PictureKind kind, std::function<void()> onChange)
        : m_window(window), m_store(user), m_kind(kind), m_onChange(std::move(onChange)) {}

    void ShowIn(int item) { m_list.SubclassDlgItem(static_cast<UINT>(item), &m_window); }

    void Choose();                                                 // asks for files
    void Take(const MessagePictures& pictures, PictureKind from);  // that the server has
    void Clear() { Change({}); }

    // Uploads what the user has agreed to send or save, and then goes on; the window takes no input meanwhile.
    void Upload(const MessagePictures& pictures, std::function<void(const MessagePictures& uploaded)> then);
    bool IsUploading() const { return m_uploading != nullptr; }

    const MessagePictures& All() const { return m_pictures; }
    bool IsBusy() const { return m_store.IsBusy(); }
    bool IsEmpty() const { return m_pictures.empty(); }

private:
    void Change(MessagePictures pictures);
    void Tell(const CString& error) const;

    CESBaseDlgEx& m_window;
    CListImageCtrl m_list;
    MessagePictures m_pictures;
    Hold m_uploading;
    int m_changes = 0;  // a copy that comes after the next change is too late
    PictureStore m_store;
    const PictureKind m_kind;
    const std::function<void()> m_onChange;
};
