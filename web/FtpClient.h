#pragma once

#include "platform/text/CString.h"
#include "web/Transfer.h"

#include <cstdint>
#include <optional>

struct FtpAccount {
    CString server, user, password;
    int port = 21;
};

struct FtpFailure {
    int code = 0;  // 0: none
    CString why;
};

// Files on an FTP server; over TLS where the server offers it, and then its certificate has to be good. Every call waits, on a
// thread where no window does; see Errands. Remote paths count from the account's own folder; those that begin with "/" don't.
class FtpClient {
public:
    FtpClient(FtpAccount account, const StopSignal& stop) : m_account(std::move(account)), m_transfer(stop) {}

    // Of a file; nothing when it is missing, or on a failure. A smaller one than ours was cut off on its way.
    std::optional<std::int64_t> SizeOf(const CString& remote);
    bool Upload(const CString& file, const CString& remote);           // makes the folders that are missing
    bool UploadInOneStep(const CString& file, const CString& remote);  // nobody finds a part of it under this name
    bool Download(const CString& remote, const CString& file);         // into its place in one step
    const FtpFailure& Failure() const { return m_failure; }            // of the last call

private:
    bool Begin(const CString& remote);
    bool Send(const CString& file, const CString& remote, const curl_slist* then);
    bool Ended(CURLcode result);

    FtpAccount m_account;
    Transfer m_transfer;
    FtpFailure m_failure;
};
