/*
 * Puts a web view into a popup and checks what its owner hears of titles, clicks and links, and
 * what a page is kept from doing. The pages report through document.title, which reaches the owner
 * as a message. Since a page works in its own time, the tests wait with Until for a state and give
 * a fixed time where nothing should happen. The links lead to this machine only and are never
 * followed, as the owner takes them.
 */
#include "platform/controls/CWebView.h"
#include "tests/support/messages.h"
#include "tests/support/RealInput.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

constexpr UINT page = 100;
// From the top: a link 50 high, one 30 high that asks for a new window, and 200 of empty ground. A
// click anywhere bubbles up to the body and changes the title.
constexpr const char* html =
    "<title>first</title><body style='margin:0' onclick='document.title=\"clicked\"'>"
    "<a href='http://127.0.0.1:9/next' style='display:block;height:50px'>next</a>"
    "<a href='http://127.0.0.1:9/other' target='_blank' style='display:block;height:30px'>other</a><div "
    "style='height:200px'></div>";

class Owner : public CWnd {
public:
    // The window stands in front as soon as the object exists, because the clicks are real input
    // and go to whatever is on top.
    Owner() {
        Create("", "Owner", WS_POPUP | WS_VISIBLE, CRect(100, 100, 500, 400), nullptr, 0);
        SetForegroundWindow();
    }
    std::string title, link;
    int clicks = 0;

protected:
    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        if (message == WM_WEBPAGE_TITLE) title = reinterpret_cast<const char*>(lParam);
        if (message == WM_WEBPAGE_CLICK) ++clicks;
        // Keeps the address and answers 1 without passing the message on, so the link counts as
        // dealt with.
        if (message == WM_WEBPAGE_LINK) return link = reinterpret_cast<const char*>(lParam), 1;
        return CWnd::WindowProc(message, wParam, lParam);
    }
};

TEST(WebView, IsUsedLikeAnyOtherControl) {
    RealInput input;
    Owner owner;
    CWebView view;
    ASSERT_TRUE(view.Create(CRect(50, 50, 350, 250), &owner, page));
    view.ShowHtml(html);
    ASSERT_TRUE(Until([&] { return owner.title == "first"; }));
    const DWORD shown = GetTickCount();
    Until([&] { return GetTickCount() - shown > 1000; });  // until it takes input

    // Screen positions. The popup is at (100, 100) and the view at (50, 50) in it, so the page
    // begins at (150, 150): text is (100, 130) on the page, on the empty ground, and next is (10,
    // 15), on the first link.
    const CPoint text(250, 280), next(160, 165);
    owner.EnableWindow(FALSE);
    input.Click(text);
    const DWORD clicked = GetTickCount();
    // That nothing happens can't be waited for, so the page gets half a second in which a wrong
    // title would arrive.
    Until([&] { return GetTickCount() - clicked > 500; });
    EXPECT_EQ(owner.title, "first") << "a dialog stands in front";

    owner.EnableWindow(TRUE);
    input.Click(text);
    EXPECT_TRUE(Until([&] { return owner.title == "clicked"; }));
    EXPECT_EQ(CWnd::GetFocus(), &view);
    // Exactly one: the click on the disabled owner wasn't counted.
    EXPECT_TRUE(Until([&] { return owner.clicks == 1; }));
    input.Click(next);
    EXPECT_TRUE(Until([&] { return owner.link == "http://127.0.0.1:9/next"; }));
    // (10, 65) on the page, on the second link.
    input.Click(CPoint(160, 215));
    EXPECT_TRUE(Until([&] { return owner.link == "http://127.0.0.1:9/other"; })) << "it would open a window";
    // Ends the windows while both objects still exist; left to the scope, the view would go before
    // its owner.
    owner.DestroyWindow();
}

TEST(WebView, NeitherStopsForBoxesNorOpensWindowsUnasked) {
    RealInput input;
    Owner owner;
    CWebView view;
    ASSERT_TRUE(view.Create(CRect(50, 50, 350, 250), &owner, page));
    // Without any user the page opens 50 pairs of boxes, a window, and a link by script, whose
    // click also bubbles to the body and runs its two calls. Had one of the boxes waited for an
    // answer, "ready" would never come.
    view.ShowHtml(
        "<body style='margin:0' onclick='for (const n of [1, 2]) window.open(\"http://127.0.0.1:9/\" + n); "
        "document.title=\"done\"'>"
        "<a href='http://127.0.0.1:9/0' target='_blank'>0</a><div style='height:250px'></div>"
        "<script>for (let i = 0; i < 50; ++i) alert(confirm(i)); window.open('http://127.0.0.1:9/0');"
        "document.links[0].click(); setTimeout(() => document.title = 'ready', 500)</script>");
    ASSERT_TRUE(Until([&] { return owner.title == "ready"; }));
    EXPECT_EQ(owner.link, "");
    input.Click(CPoint(250, 280));
    // The title is set after both calls of window.open, so by then the second one has had its
    // chance to replace the first address.
    EXPECT_TRUE(Until([&] { return owner.title == "done" && !owner.link.empty(); }));
    EXPECT_EQ(owner.link, "http://127.0.0.1:9/1") << "one window for a click";
    owner.DestroyWindow();
}

// Whether anybody has come to a port of this machine.
class Port {
public:
    // Port 0 lets the system choose a free one, which getsockname then tells. From listen on, the
    // system completes connections by itself, so a visit can still be found later.
    Port() {
        sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t length = sizeof address;
        bind(m_socket, reinterpret_cast<sockaddr*>(&address), length);
        listen(m_socket, 5);
        getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &length);
        number = ntohs(address.sin_port);
    }
    ~Port() { close(m_socket); }
    // The socket doesn't block, so this answers at once, and fails when nobody is waiting.
    bool WasCalled() const { return accept(m_socket, nullptr, nullptr) >= 0; }
    int number;

private:
    const int m_socket = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0);
};

TEST(WebView, KeepsThePageOfAFileFromThisMachinesServices) {
    const Port port;
    Owner owner;
    CWebView view;
    ASSERT_TRUE(view.Create(CRect(50, 50, 350, 250), &owner, page));
    std::string html;
    for (const char* host : {"127.0.0.1", "localhost", "2130706433", "localhost.", "127.0.0.1."})
        html += "<img src='http://" + std::string(host) + ":" + std::to_string(port.number) + "/' onerror='document.title += 1'>";
    view.ShowFile("<title>0</title>" + html, "html");
    // Every picture that fails adds a 1 to the 0, so five of them give "011111".
    EXPECT_TRUE(Until([&] { return owner.title == "011111"; })) << owner.title;
    // The failures alone don't say why the pictures were missing; this shows that no connection
    // was even made.
    EXPECT_FALSE(port.WasCalled());
    owner.DestroyWindow();
}

TEST(WebView, KeepsThePageOfAFileFromTheUsersOtherFiles) {
    const TemporaryFolder folder;
    // A proper picture, so that it would load if the page were allowed to read it.
    folder.Write("own.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='9' height='9'/>");
    const std::string address = "file://" + folder.Path("own.svg");
    Owner owner;
    CWebView view;
    ASSERT_TRUE(view.Create(CRect(50, 50, 350, 250), &owner, page));
    // Tries the file both by fetch and as a picture; either success would replace the title by
    // "read". After 300 ms the exclamation mark shows that the script ran and the original title
    // was still there.
    view.ShowFile("<title>\xB0\xA1</title><script>fetch('" + address + "').then(() => document.title = 'read');" +
                      "setTimeout(() => document.title += '!', 300)</script><img src='" + address +
                      "' onload=\"document.title='read'\">",
                  "html");
    EXPECT_TRUE(Until([&] { return owner.title == "\xB0\xA1!"; })) << owner.title;
    owner.DestroyWindow();
}

}  // namespace
