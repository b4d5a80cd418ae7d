#include "platform/controls/CWebView.h"
#include "tests/support/messages.h"
#include "tests/support/RealInput.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace {

constexpr UINT page = 100;
constexpr const char* html =
    "<title>first</title><body style='margin:0' onclick='document.title=\"clicked\"'>"
    "<a href='http://127.0.0.1:9/next' style='display:block;height:50px'>next</a>"
    "<a href='http://127.0.0.1:9/other' target='_blank' style='display:block;height:30px'>other</a><div "
    "style='height:200px'></div>";

class Owner : public CWnd {
public:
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

    const CPoint text(250, 280), next(160, 165);
    owner.EnableWindow(FALSE);
    input.Click(text);
    const DWORD clicked = GetTickCount();
    Until([&] { return GetTickCount() - clicked > 500; });
    EXPECT_EQ(owner.title, "first") << "a dialog stands in front";

    owner.EnableWindow(TRUE);
    input.Click(text);
    EXPECT_TRUE(Until([&] { return owner.title == "clicked"; }));
    EXPECT_EQ(CWnd::GetFocus(), &view);
    EXPECT_TRUE(Until([&] { return owner.clicks == 1; }));
    input.Click(next);
    EXPECT_TRUE(Until([&] { return owner.link == "http://127.0.0.1:9/next"; }));
    input.Click(CPoint(160, 215));
    EXPECT_TRUE(Until([&] { return owner.link == "http://127.0.0.1:9/other"; })) << "it would open a window";
    owner.DestroyWindow();
}

TEST(WebView, KeepsThePageOfAFileFromTheUsersOtherFiles) {
    const TemporaryFolder folder;
    folder.Write("own.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='9' height='9'/>");
    const std::string address = "file://" + folder.Path("own.svg");
    Owner owner;
    CWebView view;
    ASSERT_TRUE(view.Create(CRect(50, 50, 350, 250), &owner, page));
    view.ShowFile("<title>\xB0\xA1</title><script>fetch('" + address + "').then(() => document.title = 'read');" +
                      "setTimeout(() => document.title += '!', 300)</script><img src='" + address +
                      "' onload=\"document.title='read'\">",
                  "html");
    EXPECT_TRUE(Until([&] { return owner.title == "\xB0\xA1!"; })) << owner.title;
    owner.DestroyWindow();
}

}  // namespace
