/*
 * Tests that PictureStore uploads and fetches pictures against a local file server, with the
 * settings pointed at it for the length of each test. A call takes a listener and returns before
 * the work is done, so each test passes Listen(), calls Wait() and then reads the pictures and the
 * error that the listener has stored in the fixture. An empty error means success.
 */
#include "common/settings.h"
#include "phonedlg/messaging/PictureStore.h"
#include "platform/paint/CDC.h"
#include "platform/system/profile.h"
#include "store/Ledgerbase.h"
#include "tests/support/FileServer.h"
#include "tests/support/messages.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {

// The server is a member, so it is already running when the constructor writes its port into the
// settings.
class Pictures : public testing::Test {
protected:
    Pictures() {
        user.companyId = "00000000100";
        user.userId = "0215881001";
        const CString settings = SettingsFile("AppCfg.ini");
        const CString port = CString::Formatted("%d", server.Port());
        // The password has characters that a URL cannot carry unescaped, so logging in also shows
        // that it is encoded properly.
        const std::pair<const char*, const char*> values[] = {
            {"SERVER", "127.0.0.1"}, {"PORT", port}, {"USER", "tester"}, {"PASSWORD", "p&ss /word"}};
        for (const auto& [key, value] : values) WritePrivateProfileString("PICTURES", key, value, settings);
        WritePrivateProfileString("PAGES", "PICTURE_FOLDER", "http://pictures.test/mms/", settings);
    }
    // A null key deletes the whole section. Together with the removed folder this keeps settings
    // and copied pictures from reaching the next test.
    ~Pictures() override {
        for (const char* section : {"PICTURES", "PAGES"})
            WritePrivateProfileString(section, nullptr, nullptr, SettingsFile("AppCfg.ini"));
        std::filesystem::remove_all(GetFolderToWrite("MMSImage").Text());
    }

    CString MakePicture(const char* name) {
        CBitmap bitmap;
        bitmap.CreateCompatibleBitmap(nullptr, 20, 10);
        const CString file = here.Path(name).c_str();
        EXPECT_TRUE(bitmap.SaveFile(file));
        return file;
    }
    // Clears isTold while the arguments of the store's call are being evaluated, hence before the
    // work starts. Wait can then not be satisfied by the previous answer.
    PictureStore::Listener Listen() {
        isTold = false;
        return [this](const MessagePictures& all, const CString& why) { pictures = all, error = why, isTold = true; };
    }
    void Wait() {
        ASSERT_TRUE(Until([&] { return isTold; }));
    }

    const FileServer server;
    const TemporaryFolder here;
    _ESUserInfo user;
    MessagePictures pictures;
    CString error;
    bool isTold = false;
};

TEST_F(Pictures, GoToTheServerOnceAndComeBack) {
    PictureStore store(user);
    store.Upload(PictureKind::Message, {{MakePicture("one.jpg"), ""}, {"", "http://pictures.test/mms/there.jpg"}}, Listen());
    Wait();
    EXPECT_EQ(error, "");
    const CString address = pictures[0].address;
    ASSERT_TRUE(address.Text().starts_with("http://pictures.test/mms/peltamms/00000000100/0215881001/")) << address;
    EXPECT_EQ(pictures[1].address, "http://pictures.test/mms/there.jpg");
    const std::string remote = address.Mid(25).Text();
    EXPECT_EQ(server.Files().Read(remote), here.Read("one.jpg"));

    store.Fetch(PictureKind::Message, {{"", address}}, Listen());
    Wait();
    EXPECT_EQ(error, "");
    const CString copy = pictures[0].file;
    EXPECT_NE(copy.Find("/MMSImage/MMS/"), -1) << copy;
    EXPECT_TRUE(copy.Text().ends_with(remote.substr(remote.rfind('/')))) << copy;

    server.Files().Write("2024/frame 1.jpg", here.Read("one.jpg"));
    // The leading slash must not be doubled when the folder is put in front.
    EXPECT_EQ(MessageAddressOf("/2024/a.jpg"), "http://pictures.test/mms/2024/a.jpg");
    store.Fetch(PictureKind::Message, {{"", MessageAddressOf("/2024/frame 1.jpg")}}, Listen());
    Wait();
    EXPECT_EQ(error, "");

    // The file is a local copy of a picture that is already on the server. It has to get its old
    // address back instead of being uploaded under a new one.
    store.Upload(PictureKind::Message, {{copy, ""}}, Listen());  // chosen anew from the folder of copies
    Wait();
    EXPECT_EQ(pictures[0].address, address);
}

TEST_F(Pictures, OfOneNameStayApart) {
    MakePicture("one.jpg");
    // Both have the same file name in different folders. If copies were named by the file name
    // alone, the second would overwrite the first.
    for (const char* remote : {"a/pic.jpg", "b/pic.jpg"}) server.Files().Write(remote, here.Read("one.jpg"));
    PictureStore store(user);
    store.Fetch(PictureKind::Template, {{"", "a/pic.jpg"}, {"", "b/pic.jpg"}}, Listen());
    Wait();
    EXPECT_EQ(error, "");
    EXPECT_NE(pictures[0].file, pictures[1].file);
}

TEST_F(Pictures, AreNotSentWhenOneFailsToArrive) {
    WritePrivateProfileString("PICTURES", "PASSWORD", "wrong", SettingsFile("AppCfg.ini"));
    PictureStore store(user);
    store.Upload(PictureKind::Template, {{MakePicture("one.jpg"), ""}}, Listen());
    Wait();
    EXPECT_NE(error, "");
    // The reason is shown to the user, so it must not contain the password.
    EXPECT_EQ(error.Find("wrong"), -1) << error;

    for (const char* file : {"one.png", "missing.jpg"}) {
        store.Upload(PictureKind::Template, {{here.Path(file).c_str(), ""}}, Listen());
        Wait();
        EXPECT_NE(error, "") << file;
    }
    here.Write("large.jpg", std::string(200'001, 'x'));
    EXPECT_NE(WhyNotAttached(here.Path("large.jpg").c_str()), "");
}

TEST_F(Pictures, FromOtherPeopleStayInTheirFolderAndAreRealOnes) {
    // The name is that of a picture but the content is not, so only a look at the content can
    // refuse it.
    server.Files().Write("a/program.jpg", "#!/bin/sh");
    server.Files().Write("a/..", "");
    PictureStore store(user);
    // Besides the false picture these are a name for the parent folder, one that climbs out with a
    // backslash, a file that is no picture, and an empty name. None may leave a local file behind,
    // so the path handed back stays empty.
    for (const char* address : {"a/program.jpg", "a/..", "a/..\\x.jpg", "a/run.sh", "a/"}) {
        store.Fetch(PictureKind::Template, {{"", address}}, Listen());
        Wait();
        EXPECT_NE(error, "") << address;
        EXPECT_EQ(pictures[0].file, "") << address;
    }
}

}  // namespace
