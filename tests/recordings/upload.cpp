/*
 * Uploads two recordings kept for a dealer to a local file server, one of which is on disk while
 * the other is missing. Account and folder are set before the upload starts, since it works from
 * them. The results are then polled: first the company's entry, then the file on the server and
 * the markers in the download folder.
 */
#include "common/settings.h"
#include "platform/system/profile.h"
#include "recordings/dealer/DealerUpload.h"
#include "tests/recordings/sounds.h"
#include "tests/support/FileServer.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/messages.h"

#include <gtest/gtest.h>

TEST(DealersServer, GetsWhatIsThereAndWaitsForTheRest) {
    constexpr const char *missing = "601-1_20240105093000_mix", *fetched = "601-2_20240105100000_mix";
    LoggedInUser user;
    const FileServer server;
    const TemporaryFolder folder;
    const CString settings = SettingsFile("AppCfg.ini");
    const CString port = CString::Formatted("%d", server.Port());
    const std::pair<const char*, const char*> account[] = {
        {"DEALER", "1234"}, {"SERVER", "127.0.0.1"}, {"PORT", port}, {"USER", "tester"}, {"PASSWORD", "p&ss /word"}};
    for (const auto& [key, value] : account) WritePrivateProfileString("RECORDINGS", key, value, settings);
    SetSalesResp(LoggedInUser::id, "1234");
    SetRecordPath(LoggedInUser::id, folder.Path("").c_str());

    // The folders repeat the date in the name: 20240105100000 gives 2024/202401/20240105.
    folder.Write("2024/202401/20240105/" + std::string(fetched) + ".wav", Sound(50'000));
    KeepForDealer(LoggedInUser::id, {CString(missing) + ".wav", CString(fetched) + ".wav"});
    UploadToDealer(LoggedInUser::id);
    const std::string path = "/00000000100/2024/202401/20240105/" + std::string(fetched) + ".wav";
    EXPECT_TRUE(Until([&] {
        Company company(user.server.CompanyFile());
        const Entry* told = company["recordings"].Find("path", path.c_str());
        return told && told->Text("number") == "2";
    }));
    EXPECT_EQ(server.Files().Read(path.substr(1)), Sound(50'000));
    const std::string markers = "Download/" + std::string(LoggedInUser::id) + "/";
    // A marker stands for a recording still to be sent, so it goes with the sent one and stays for
    // the missing one.
    EXPECT_TRUE(Until([&] { return !std::filesystem::exists(folder.Path(markers + fetched + ".txt")); }));
    EXPECT_TRUE(std::filesystem::exists(folder.Path(markers + missing + ".txt")));
    EndUploads();
    // A null key removes the whole section, so the account doesn't outlive the test.
    WritePrivateProfileString("RECORDINGS", nullptr, nullptr, settings);
}
