#include "web/FtpClient.h"

#include "common/paths.h"
#include "platform/system/paths.h"
#include "platform/system/wholefile.h"
#include "platform/text/codepage.h"
#include "web/WebAddress.h"

#include <cstdio>
#include <memory>

namespace {

struct Closing {
    void operator()(std::FILE* file) const { std::fclose(file); }
};

// The first "/" of an address only ends the server's name.
CString PathOfAddress(CString remote) {
    CString path = WebEncoded(remote);
    const bool isAbsolute = remote.Find('/') == 0;
    path = path.Mid(isAbsolute ? 3 : 0);
    path.Replace("%2F", "/");
    return (isAbsolute ? "/%2F" : "/") + path;
}

CString AddressOf(const FtpAccount& account, const CString& remote) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> address(curl_url(), curl_url_cleanup);
    char* text = nullptr;
    const bool isAddress = curl_url_set(address.get(), CURLUPART_SCHEME, "ftp", 0) == CURLUE_OK &&
                           curl_url_set(address.get(), CURLUPART_HOST, account.server, 0) == CURLUE_OK &&
                           curl_url_set(address.get(), CURLUPART_PORT, std::to_string(account.port).c_str(), 0) == CURLUE_OK &&
                           curl_url_set(address.get(), CURLUPART_PATH, PathOfAddress(remote), 0) == CURLUE_OK &&
                           curl_url_get(address.get(), CURLUPART_URL, &text, 0) == CURLUE_OK;
    const std::unique_ptr<char, decltype(&curl_free)> held(text, curl_free);
    return isAddress ? text : "";
}

}  // namespace

bool FtpClient::Ended(CURLcode result) {
    m_failure = result == CURLE_OK ? FtpFailure() : FtpFailure{result, curl_easy_strerror(result)};
    return result == CURLE_OK;
}

bool FtpClient::Begin(const CString& remote) {
    const CString address = AddressOf(m_account, remote);
    if (address.IsEmpty()) return Ended(CURLE_URL_MALFORMAT);
    m_transfer.Begin(address.Text());
    m_transfer.Set(CURLOPT_PROXY, "");
    m_transfer.Set(CURLOPT_USERNAME, m_account.user.GetString());
    m_transfer.Set(CURLOPT_PASSWORD, m_account.password.GetString());
    m_transfer.Set(CURLOPT_USE_SSL, static_cast<long>(CURLUSESSL_TRY));
    return true;
}

std::optional<std::int64_t> FtpClient::SizeOf(const CString& remote) {
    if (!Begin(remote)) return std::nullopt;
    m_transfer.Set(CURLOPT_NOBODY, 1L);
    const CURLcode result = m_transfer.Run();
    const bool isMissing = result == CURLE_REMOTE_FILE_NOT_FOUND || result == CURLE_REMOTE_ACCESS_DENIED;
    if (!Ended(isMissing ? CURLE_OK : result) || isMissing) return std::nullopt;
    return m_transfer.Told<curl_off_t>(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T);
}

bool FtpClient::Upload(const CString& file, const CString& remote) {
    return Send(file, remote, nullptr);
}

bool FtpClient::UploadInOneStep(const CString& file, const CString& remote) {
    const std::string name = Utf8FromCp949(remote.Mid(remote.ReverseFind('/') + 1).Text());
    if (name.find_first_of("\r\n") != name.npos) return Ended(CURLE_URL_MALFORMAT);
    curl_slist* commands = curl_slist_append(nullptr, ("RNFR " + name + ".part").c_str());
    commands = curl_slist_append(commands, ("RNTO " + name).c_str());
    const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> held(commands, curl_slist_free_all);
    return Send(file, remote + ".part", commands);
}

bool FtpClient::Send(const CString& file, const CString& remote, const curl_slist* then) {
    const std::unique_ptr<std::FILE, Closing> source(std::fopen(DiskPath(file.Text()).c_str(), "rbe"));
    if (!source) return Ended(CURLE_READ_ERROR);
    if (!Begin(remote)) return false;
    m_transfer.Set(CURLOPT_UPLOAD, 1L);
    m_transfer.Set(CURLOPT_READDATA, source.get());
    m_transfer.Set(CURLOPT_POSTQUOTE, then);
    m_transfer.Set(CURLOPT_FTP_CREATE_MISSING_DIRS, static_cast<long>(CURLFTP_CREATE_DIR_RETRY));
    return Ended(m_transfer.Run());
}

bool FtpClient::Download(const CString& remote, const CString& file) {
    if (!Begin(remote) || !Ended(m_transfer.Run())) return false;
    CreateDirectoryTree(GetPathDir(file));
    return ReplaceFile(DiskPath(file.Text()), m_transfer.received) || Ended(CURLE_WRITE_ERROR);
}
