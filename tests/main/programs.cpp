// The programs themselves, used from outside as a user does.

#include "common/CommandRecord.h"
#include "platform/system/ChildProcess.h"
#include "platform/text/codepage.h"
#include "platform/window/CWnd.h"
#include "tests/support/Caller.h"
#include "tests/support/messages.h"
#include "transactions/lines.h"
#include "uibase/alert/AlertLook.h"

#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>

#include <cstdio>

namespace {

namespace fs = std::filesystem;

// What the tests type, push and search for: the user who logs in, the number that calls and the
// title of the customer card.
constexpr const char *user = "0215881001", *stranger = "01024681357", *cardTitle = "고객정보 및 전화목록";

// Programs under the sanitizers take their time on a busy machine.
bool Eventually(const std::function<bool()>& condition) {
    // Each Until has its own time limit, so this waits up to four of them and stops at the first
    // success.
    return Until(condition) || Until(condition) || Until(condition) || Until(condition);
}

// What it prints.
CString Xdotool(const CString& words) {
    // The words go through a shell, so quotes inside them count. Errors are dropped: a failed
    // search looks the same as one that finds nothing, an empty text.
    std::FILE* const output = popen(("xdotool " + Utf8FromCp949(words.Text()) + " 2>/dev/null").c_str(), "r");
    char text[256] = "";
    // Reads until the program ends or 256 bytes are there; a longer answer is cut.
    const std::size_t length = std::fread(text, 1, sizeof text, output);
    pclose(output);
    return CString(Cp949FromUtf8({text, length})).Trim();
}

// Waits until the screen shows it; empty: it never does.
CRect PlaceOf(const CString& title) {
    int x = 0, y = 0, width = 0, height = 0;
    Eventually([&] {
        const CString place = Xdotool("search --onlyvisible --name '^" + title + "$' getwindowgeometry --shell");
        // The window number is read but not stored, so a full match counts 4 and not 5. Without
        // one the numbers stay 0 and the caller gets an empty rectangle.
        return std::sscanf(place, "WINDOW=%*d X=%d Y=%d WIDTH=%d HEIGHT=%d", &x, &y, &width, &height) == 4;
    });
    return {CPoint(x, y), CSize(width, height)};
}

void ClickAt(int x, int y) {
    Xdotool(CString::Formatted("mousemove %d %d click 1", x, y));
}

bool OpensAndClosesMenu(pid_t program) {
    const auto shown = [program] { return Xdotool(CString::Formatted("search --onlyvisible --pid %d", program)); };
    // The key goes to whatever has the focus, so the main window must have it first.
    if (!Eventually([] { return Xdotool("getwindowfocus getwindowname") == "Pelta"; })) return false;
    // The menu is known by the change it makes to the list of visible windows: F10 must alter the
    // list, and Escape must bring back exactly this one.
    const CString before = shown();
    Xdotool("key F10");
    if (!Eventually([&] { return shown() != before; })) return false;
    Xdotool("key Escape");
    return Eventually([&] { return shown() == before; });
}

class Programs : public testing::Test {
protected:
    Programs() {
        prctl(PR_SET_CHILD_SUBREAPER, 1);     // Frontdesk becomes our child when its starter has gone
        // Done before a program starts, so that the login finds these tables empty already.
        server.Change([](Company& company) {  // no window stands in front
            for (const char* table : {"notices", "html-notices"}) company[table].entries.clear();
        });
        for (const auto& built : fs::directory_iterator(PROGRAMS))
            if (built.path().extension() == ".so") fs::copy(built, folder.Path(built.path().filename()));
        fs::create_directory(folder.Path("System"));
        // Keeps the relative path, which is why System has to be created first: ColorInfo.txt is
        // copied into it.
        for (const char* part : {"Bootbay", "Frontdesk", "Image", "System/ColorInfo.txt"})
            fs::copy(fs::path(PROGRAMS) / part, folder.Path(part), fs::copy_options::recursive);
        // Sends the copied programs to this test's own server, whose port is known only now.
        folder.Write("System/AppCfg.ini",
                     "[HOST]\nSERVER_ADDRESS=127.0.0.1\nMAIN_PORT=" + std::string(server.Port()) + "\n[PAGES]\nBACK_OFFICE=\n");
        folder.Write("System/UserInfo.dat", "[USERINFO]\nPHONENO=0215881000\n");
    }
    // Whatever still runs. A program that is killed leaves its children to us.
    ~Programs() override {
        // Every round reads the list of children anew and takes the first, which is killed and
        // reaped before the next round. So the children that a killed program leaves behind turn
        // up as well, and the loop ends when there is nothing to read. This runs before the
        // members go, so the programs end before their server and folder do.
        for (int child = 0; std::ifstream("/proc/thread-self/children") >> child; waitpid(child, nullptr, 0)) kill(child, SIGKILL);
    }

    std::deque<Entry> Kept(const char* table, const char* column, const char* text) const {
        // Built from the file on each call, so a caller that polls sees what the server has
        // written since.
        Company company(server.CompanyFile());
        std::erase_if(company[table].entries, [&](const Entry& each) { return each.Text(column) != text; });
        return company[table].entries;
    }
    bool HasCall(const char* moment) const {
        // True once a call from the stranger has this moment filled in: "answered" after it was
        // taken, "ended" after it was hung up.
        return std::ranges::any_of(Kept("calls", "number", stranger),
                                   [=](const Entry& call) { return !call.Text(moment).IsEmpty(); });
    }
    std::size_t Customers() const { return Company(server.CompanyFile())["customers"].entries.size(); }
    // As a colleague sees it: the first of the user's lamps is his own.
    bool HasLineLoggedIn() {
        TrRequest lamps(9207, tr9207::length, nullptr);
        lamps.Text(tr9207::userKey, "00000000011").Text(tr9207::kind, "1");
        return Caller(server, "0215881003").Ask(lamps).Rows(tr9207::lines).at(0).Text(tr9207::line::state) == "00";
    }

    OperatorServer server;
    TemporaryFolder folder;
};

// A sanitizer's report ends a program with another code than 0.
TEST_F(Programs, TakeAStrangersCallFromTheLoginToTheEnd) {
    // Taken before anything runs, as the end of the test expects exactly one more.
    const std::size_t customers = Customers();
    Xdotool("mousemove 0 0");  // where no tooltip opens
    ChildProcess starter;
    ASSERT_TRUE(starter.Start("Bootbay.exe", {}, folder.Path("").c_str()));
    // Typing before the login window has the focus would lose the keys.
    ASSERT_TRUE(Eventually([&] { return std::atoi(Xdotool("getwindowfocus getwindowpid")) == starter.ProcessId(); }));
    for (const CString text : {user, "1234"}) {
        Xdotool("type " + text);
        Xdotool("key Return");
    }
    ASSERT_TRUE(Eventually([&] { return !starter.IsRunning(); }));
    EXPECT_EQ(starter.Wait(), 0);
    pid_t frontdesk = 0;
    // Keeps the process number while it waits: 0 means that the main window isn't there yet, and
    // the wait goes on.
    ASSERT_TRUE(
        Eventually([&] { return (frontdesk = static_cast<pid_t>(GetWindowProcessId(FindWindow(mainWindowClass, nullptr)))); }));
    ASSERT_TRUE(Eventually([&] { return HasLineLoggedIn(); }));
    ASSERT_FALSE(PlaceOf("미르담").IsRectEmpty());
    ASSERT_TRUE(OpensAndClosesMenu(frontdesk));  // input waits behind what the exchange has said: now Frontdesk knows it, too

    using namespace alertlook;
    // From a corner of the alert to the middle of the button nearest to it: the margin and half
    // the button, both scaled as the window is.
    const int fromSide = Scaled(margin + buttonWidth / 2), fromBottom = Scaled(margin + buttonHeight / 2);
    server.Push({"call", stranger, user});
    ASSERT_FALSE(PlaceOf(cardTitle).IsRectEmpty());
    const CRect rings = PlaceOf("전화가 왔습니다");
    // The button at the lower left takes the call; the alert titled 통화 중 follows.
    ClickAt(rings.left + fromSide, rings.bottom - fromBottom);
    ASSERT_FALSE(PlaceOf("통화 중").IsRectEmpty());

    const CRect card = PlaceOf(cardTitle);
    // A click near the upper edge gives the card the focus without hitting one of its fields.
    ClickAt(card.CenterPoint().x, card.top + Scaled(margin));
    ASSERT_TRUE(Eventually([] { return Xdotool("getwindowfocus getwindowname") == cardTitle; }));
    Xdotool("type 'Hong Gildong'");
    Xdotool("key --repeat 8 shift+Tab");  // back over the six controls of the call and 취소, to 저장
    Xdotool("key space");
    // Waits for the server to have the customer, since the space key only presses the button.
    ASSERT_TRUE(Eventually([&] { return Customers() > customers; }));

    const CRect talks = PlaceOf("통화 중");
    // The button at the lower right ends the call, measured from the right edge this time.
    ClickAt(talks.right - fromSide, talks.bottom - fromBottom);
    ASSERT_TRUE(Eventually([&] { return HasCall("ended"); }));
    ASSERT_FALSE(PlaceOf("상담유형 등록").IsRectEmpty());

    kill(frontdesk, SIGTERM);
    // Stays -1 if Frontdesk doesn't end in time, so the check below fails then, too. It also fails
    // if a signal killed it: 0 means a regular end with code 0.
    int status = -1;
    Eventually([&] { return waitpid(frontdesk, &status, WNOHANG) != 0; });
    EXPECT_EQ(status, 0);
    // Compared exactly now that Frontdesk has ended and can save no more; the wait above would
    // have been content with two.
    EXPECT_EQ(Customers(), customers + 1);
    const std::deque<Entry> saved = Kept("customers", "mobile", stranger);
    ASSERT_EQ(saved.size(), 1u);
    EXPECT_EQ(saved.front().Text("name"), "Hong Gildong");
    EXPECT_EQ(Kept("calls", "number", stranger).size(), 1u);
    EXPECT_TRUE(HasCall("answered"));
}

}  // namespace
