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

    // Gives those an address that are only here, and takes an earlier upload of the same file for it.
    void Upload(PictureKind kind, const MessagePictures& pictures, Listener listener);
    // Gives those a file that are only there. A picture that can't be had is left without one.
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
