#pragma once

#include "common/Errands.h"
#include "phonedlg/messaging/pictures.h"
#include "store/records.h"
#include "web/FtpClient.h"

enum class PictureKind { Message, Template, Automatic };

// The server that keeps the pictures of messages, templates and automatic messages, and their copies on this computer. Nobody waits
// for it: what comes of it is told later, in the order asked for.
class PictureStore {
public:
    // With an error some picture has not been brought over: don't send or save them.
    using Listener = std::function<void(const MessagePictures& pictures, const CString& error)>;

    explicit PictureStore(const _ESUserInfo& user);

    // Uploads the pictures that have no address yet. If the server has the same file from an earlier upload, that one is used.
    void Upload(PictureKind kind, const MessagePictures& pictures, Listener listener);
    // Downloads the pictures that have no file here. One that can't be had is left without a file.
    void Fetch(PictureKind kind, const MessagePictures& pictures, Listener listener);
    bool IsBusy() const { return m_errands.IsBusy(); }

private:
    FtpAccount Account() const;
    CString RemoteFolder(PictureKind kind, const CString& day) const;

    const CString m_userId, m_companyId;
    Errands m_errands;
};

// The address of a template's picture as messages carry it: a web address.
CString MessageAddressOf(const CString& remotePath);
