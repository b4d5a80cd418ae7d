/*
 * Runs FtpClient against a local file server: files there and back, a refused login, and a
 * certificate that has to be vouched for. Each client gets its account and a stop signal, and
 * keeps the reason of its last failure for the test to read.
 */
#include "common/paths.h"
#include "platform/system/profile.h"
#include "tests/support/FileServer.h"
#include "web/FtpClient.h"

#include <curl/curl.h>
#include <gtest/gtest.h>

namespace {

FtpAccount AccountOf(const FileServer& server) {
    // The password has characters with a meaning in URLs, so a login succeeds only if they arrive
    // unchanged.
    return {"127.0.0.1", "tester", "p&ss /word", server.Port()};
}

TEST(FtpClient, TakesFilesThereAndBack) {
    const FileServer server;
    const TemporaryFolder here;
    const CString picture = here.Path("picture.jpg").c_str();
    // The length is given because the text begins with a zero byte, which would end it at once.
    // Line ends and 0xFF show whether bytes pass unaltered.
    here.Write("picture.jpg", std::string("\0\r\n\xFF", 4));
    StopSignal stop;
    FtpClient client(AccountOf(server), stop);

    const CString remote = "peltamms/회사 1/20260105/a#b%20.jpg";
    EXPECT_EQ(client.SizeOf(remote), std::nullopt);
    EXPECT_EQ(client.Failure().code, 0) << "a missing file is no failure";
    EXPECT_TRUE(client.Upload(picture, remote)) << client.Failure().why;
    EXPECT_EQ(client.SizeOf(remote), 4);
    EXPECT_EQ(client.SizeOf("/" + remote), 4) << "the account's folder is the server's root";

    const CString copy = here.Path("new/copy.jpg").c_str();
    EXPECT_TRUE(client.Download(remote, copy)) << client.Failure().why;
    EXPECT_EQ(here.Read("new/copy.jpg"), here.Read("picture.jpg"));
    // A failed download must leave the earlier copy as it was, and a failed upload the remote
    // file, still 4 bytes long.
    EXPECT_FALSE(client.Download("peltamms/missing.jpg", copy));
    EXPECT_NE(client.Failure().code, 0);
    EXPECT_EQ(here.Read("new/copy.jpg"), here.Read("picture.jpg"));
    EXPECT_FALSE(client.Upload(here.Path("missing.jpg").c_str(), remote));
    EXPECT_EQ(client.SizeOf(remote), 4);
}

TEST(FtpClient, SaysWhyItCantLogIn) {
    const FileServer server;
    StopSignal stop;
    FtpAccount account = AccountOf(server);
    account.password = "wrong";
    FtpClient client(account, stop);
    EXPECT_EQ(client.SizeOf("a.jpg"), std::nullopt);
    EXPECT_EQ(client.Failure().code, CURLE_LOGIN_DENIED);

    // A server name with a path in it must not lead to a download.
    account.server = "127.0.0.1/elsewhere";
    EXPECT_FALSE(FtpClient(account, stop).Download("a.jpg", "a.jpg"));
}

// The server offers TLS. Its certificate is good only where the installation says so.
TEST(FtpClient, ChecksWhoItTalksTo) {
    const TemporaryFolder here;
    const std::string certificate = here.Path("server.pem");
    ASSERT_EQ(std::system(("openssl req -x509 -newkey rsa:2048 -nodes -days 2 -subj /CN=tester -addext subjectAltName=IP:127.0.0.1 "
                           "-keyout " +
                           here.Path("key") + " -out " + here.Path("certificate") + " 2>/dev/null && cat " + here.Path("key") +
                           " " + here.Path("certificate") + " >" + certificate)
                              .c_str()),
              0);
    const FileServer server(certificate);
    server.Files().Write("a.jpg", "picture");
    StopSignal stop;
    // Nothing vouches for the certificate yet, so not even a size is told.
    EXPECT_EQ(FtpClient(AccountOf(server), stop).SizeOf("a.jpg"), std::nullopt);

    const CString settings = GetModuleFolder() + "/System/AppCfg.ini";
    CreateDirectoryTree(GetModuleFolder() + "/System");
    WritePrivateProfileString("HOST", "CERTIFICATES", here.Path("certificate").c_str(), settings);
    FtpClient client(AccountOf(server), stop);
    EXPECT_EQ(client.SizeOf("a.jpg"), 7) << client.Failure().why;
    // A null value removes the entry, so that later tests don't find it.
    WritePrivateProfileString("HOST", "CERTIFICATES", nullptr, settings);
}

}  // namespace
