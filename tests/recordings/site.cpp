/*
 * Visits a local recordings site, run by StandIn, and checks what is listed, fetched and then
 * deleted there. The fixture enters a call in the company and a folder for its recordings; Begin
 * starts the site and writes its address to AppCfg.ini, which has to happen before a visit. Visit
 * starts VisitSite and waits for the list it reports. A recording leaves the site only once its
 * file is here, which the tests see by listing again.
 */
#include "common/settings.h"
#include "platform/system/profile.h"
#include "recordings/site/SitePages.h"
#include "recordings/site/SiteVisit.h"
#include "recordings/Tapedeck.h"
#include "tests/recordings/sounds.h"
#include "tests/support/BoxReader.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/StandIn.h"
#include "uibase/dialog/opendialogs.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

class Site : public testing::Test {
protected:
    Site() {
        AddCall("01012345678", "20240105093000", "20240105093004");
        _ESUserInfo record = CurrentUser();
        record.lineNumber = "601";
        record.webPassword = "7350";
        AddSubUserInfo(record);
        SetRecordPath(LoggedInUser::id, folder.Path("").c_str());
    }
    // Takes the address out of the settings again, so it doesn't outlast the site it points to.
    ~Site() override {
        CloseOpenDialogs();
        Use("");
    }

    void AddCall(const char* number, const char* answered, const char* ended) {
        user.ChangeCompany([=](Company& company) {
            // The key is made from the moment of the answer, so calls added by one test need
            // different moments to stay separate entries.
            Entry& call = company["calls"].FindOrAdd("key", CString("000000") + answered);
            call.Set("user", LoggedInUser::id);
            call.Set("number", number);
            call.Set("answered", answered);
            call.Set("ended", ended);
        });
    }
    static void Use(const CString& address) {
        // A null value deletes the entry instead of storing an empty address.
        WritePrivateProfileString("PAGES", "BACK_OFFICE", address.IsEmpty() ? nullptr : address.GetString(),
                                  SettingsFile("AppCfg.ini"));
    }
    std::vector<CString> Visit(SiteVisit::Purpose purpose) {
        // Shared with the callback, which may still come after the waiting here has ended. The
        // optional tells an empty list from no answer yet.
        const auto told = std::make_shared<std::optional<std::vector<CString>>>();
        VisitSite(LoggedInUser::id, purpose, [told](const std::vector<CString>& listed) { *told = listed; });
        const auto isOver = [&] { return told->has_value(); };
        EXPECT_TRUE(Until(isOver) || Until(isOver) || Until(isOver));  // a browser starts slowly on a busy machine
        // Without an answer the list is empty too, but the expectation above has already failed by
        // then.
        return told->value_or(std::vector<CString>());
    }
    bool IsHere(const std::string& call = "01012345678_20240105093000") const {
        return std::filesystem::exists(folder.Path("2024/202401/20240105/601-" + call + "_mix.wav"));
    }
    // how and andHow tell the site how to misbehave, such as "cut" or "missing=" with a number;
    // left empty, it serves normally.
    void Begin(const char* how = "", const char* andHow = "") {
        // The site must run before its address is written, because its port is known only then.
        site.emplace(std::vector<std::string>{SITE, user.server.CompanyFile(), "0", how, andHow});
        Use(CString::Formatted("http://127.0.0.1:%d/premium/", site->Port()));
    }

    LoggedInUser user;
    TemporaryFolder folder;
    // Declared last and so ended first, while the user's company file that it was given still
    // exists.
    std::optional<StandIn> site;
};

TEST_F(Site, GivesItsRecordingsAwayOnceTheyAreHere) {
    Begin();
    EXPECT_THAT(Visit(SiteVisit::Purpose::List), SizeIs(1));
    // Listing alone must bring no file here and delete nothing there.
    EXPECT_FALSE(IsHere());
    EXPECT_THAT(Visit(SiteVisit::Purpose::Fetch), SizeIs(1));
    EXPECT_TRUE(IsHere());
    EXPECT_THAT(Visit(SiteVisit::Purpose::List), IsEmpty());
}

TEST_F(Site, KeepsWhatHasNotComeWhole) {
    // The recording breaks off on its way: the part that came mustn't be kept under the real name,
    // and the site must still list it.
    Begin("cut");
    Visit(SiteVisit::Purpose::Fetch);
    EXPECT_FALSE(IsHere());
    EXPECT_THAT(Visit(SiteVisit::Purpose::List), SizeIs(1));
    // With a whole file in place under that name, the next fetch may let the site delete its copy.
    folder.Write("2024/202401/20240105/601-01012345678_20240105093000_mix.wav", Sound(40'000));
    Visit(SiteVisit::Purpose::Fetch);
    EXPECT_THAT(Visit(SiteVisit::Purpose::List), IsEmpty());
}

TEST_F(Site, LosesNoRecordingToAnotherThatItRefuses) {
    AddCall("01099999999", "20240105100000", "20240105100003");
    AddCall("01088888888", "20240105110000", "20240105110003");
    // Of three recordings one can't be had, one is streamed and one is ordinary. The last two must
    // arrive all the same.
    Begin("missing=01099999999", "streamed=01012345678");
    SetUserInfoDat("RECORDINGS_MISSING", "601-01099999999_20240105100000_mix.wav", "");
    BoxReader boxes;
    Visit(SiteVisit::Purpose::Fetch);
    EXPECT_TRUE(IsHere("01088888888_20240105110000"));
    EXPECT_TRUE(IsHere()) << "streamed";
    // One refusal keeps all three on the site, even the two that are already here.
    EXPECT_THAT(Visit(SiteVisit::Purpose::Fetch), SizeIs(3)) << "none is deleted there";
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_THAT(boxes.texts, ElementsAre(HasSubstr("010-9999-9999"))) << "told once";
}

TEST_F(Site, TellsOnceThatItsRecordingsCantBeWritten) {
    Begin();
    // A plain file named 2024 stands in the way of the year's folder, so nothing can be written
    // below it.
    folder.Write("2024", "");  // where their folder would be
    BoxReader boxes;
    // Both visits fail to write, both leave the recording on the site, and yet only one box may
    // appear.
    for (int i = 0; i < 2; ++i) EXPECT_THAT(Visit(SiteVisit::Purpose::Fetch), SizeIs(1));
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_THAT(boxes.texts, ElementsAre(HasSubstr("디스크")));
}

TEST_F(Site, NamesTheRecordingOfThatCallAlone) {
    AddCall("01012345678", "20240105110000", "20240105110030");
    Begin();
    const auto nameOf = [](const char* answered, const char* ended) {
        std::optional<CString> told;
        NameRecording(LoggedInUser::id, {"01012345678", answered, ended}, [&](const CString& path) { told = path; });
        Until([&] { return told.has_value(); });
        // "no answer" keeps a callback that never came apart from an empty path, which is a valid
        // answer.
        return told.value_or("no answer");
    };
    // Asked with 09:30:02, the answer is the recording of 09:30:00: moments may differ a little,
    // but the 11:00 call from the same number must not be taken.
    EXPECT_EQ(nameOf("20240105093002", "20240105093005"),
              "/00000000100/2024/202401/20240105/601-01012345678_20240105093000_mix.wav");
    EXPECT_EQ(nameOf("20240105120000", "20240105120500"), "") << "it isn't listed yet";
}

TEST_F(Site, GetsThePasswordOnItsOwnPagesOnly) {
    Use("https://site.test/premium/");
    const SitePages pages;
    EXPECT_TRUE(pages.IsOwn("https://site.test/premium/index.html?next=1"));
    // Another scheme, the own address inside a query, a path without its last slash and a longer
    // host name: each differs from the set address at its start.
    for (const char* other : {"http://site.test/premium/", "https://other.test/?https://site.test/premium/",
                              "https://site.test/premium", "https://site.test.other.test/premium/"})
        EXPECT_FALSE(pages.IsOwn(other)) << other;
    // The password has a quote, a backslash and a closing tag. "</" must not appear in the script
    // as it stands, since "</script>" would end the script early.
    EXPECT_EQ(SitePages::TypeLogin("a", "'\\</script>").Find("</"), -1);
}

}  // namespace
