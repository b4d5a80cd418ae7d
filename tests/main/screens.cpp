/*
 * Drives the pages of the main window, partly by messages and partly by real mouse and keyboard
 * input, and reads the result from their lists. AddCustomers fills the server before the window
 * opens. The tests find the visible page through Shown and wait for its rows, since these come
 * from the server some time after a page is asked for.
 */
#include "controls/combo/Dropsel.h"
#include "controls/slider/Glidebar.h"
#include "tests/main/OpenMainWindow.h"
#include "tests/support/RealInput.h"
#include "transactions/callbacks.h"
#include "uibase/dialog/mainwindow.h"

#include <fstream>

namespace {

void AddCustomers(OperatorServer& server) {
    server.Change([](Company& company) {
        // Makes 25 customers, with numbers from 0255500010 to 0255500034.
        for (int i = 10; i < 35; ++i) {
            Entry& customer = company["customers"].FindOrAdd("key", std::to_string(i).c_str());
            customer.Set("name", CString::Formatted("Park %d", i));
            customer.Set("phone", CString::Formatted("02555000%d", i));
            customer.Set("group", "00002");
        }
        Table& messages = company["messages"];
        // A copy, so the new messages take over all columns not set below. A message with key 2
        // must be there.
        const Entry received = *messages.Find("key", "2");
        for (int i = 0; i < 60; ++i) {
            Entry& message = messages.entries.emplace_back(received);
            message.Set("key", CString::Formatted("%020d", 100 + i));
            message.Set("text", CString::Formatted("문자 %d", i));
            message.Read("sent", "M-1");
        }
    });
}

class Pages : public MainWindow {
protected:
    Pages() : MainWindow(AddCustomers) {}

    CWnd* Shown() const {
        // The first visible child that has a list; other children of the main window are passed
        // over.
        for (CWnd* page = window->GetWindow(GW_CHILD); page; page = page->GetWindow(GW_HWNDNEXT))
            if (page->IsWindowVisible() && page->GetDlgItem(SubScreen::list)) return page;
        return nullptr;
    }
    // Needs a visible page, as Shown may return null.
    CWnd* List() const { return Shown()->GetDlgItem(SubScreen::list); }
    int Rows() const { return GridworkGetRowCount(List()); }
};

TEST_F(Pages, FindCustomersPageByPage) {
    window->SendMessage(WM_SHOW_PHONEBOOK);
    ASSERT_TRUE(Until([&] { return Rows() == 11; }));
    CWnd* const pager = Shown()->GetDlgItem(1005);
    // The 25 added and 3 others. At 11 rows a page that makes three pages of 11, 11 and 6.
    EXPECT_EQ(SliderGetTotalCount(pager), 28);

    RealInput input;
    const CString first = CellText(List(), 0, 0);
    input.Click(CRect(pager->GetWindowRect()).CenterPoint());  // the second of three
    // Waits for rows as well, because an empty list differs from the first page, too.
    EXPECT_TRUE(Until([&] { return Rows() > 0 && CellText(List(), 0, 0) != first; }));

    window->SendMessage(WM_SHOW_PHONEBOOK);
    for (const char* key : {"0", "3", "1", "1", "2", "Return"}) input.Type(key);
    EXPECT_TRUE(Until([&] { return Rows() == 1 && CellText(List(), 0, 0) == "강도윤"; }));
    // The search starts at the first page again, although the second was shown before.
    EXPECT_EQ(SliderGetCurrentPage(pager), 0);
}

TEST_F(Pages, HaveTheNewestOfManyMessages) {
    EXPECT_TRUE(Until([&] { return ListNotes("문자 59"); }));
}

TEST_F(Pages, AreReadAnewWithoutAWordAfterALostConnection) {
    // There before the connection is lost, so that it sees a box raised at any time after.
    const BoxReader boxes;
    for (const Screen screen : {Screen::Phonebook, Screen::Callbacks}) {
        window->ShowScreen(screen);
        server.Restart();
        EXPECT_TRUE(Until([&] { return Rows() > 0; }));
    }
    EXPECT_EQ(boxes.texts, std::vector<CString>());
}

TEST_F(Pages, KeepWhatBecameOfACallBack) {
    RealInput input;
    input.Key("Control_L", true);
    input.Type("3");
    input.Key("Control_L", false);
    ASSERT_TRUE(Until([&] { return Shown()->GetDlgItem(1002) && Rows() == 2; }));
    constexpr int stateColumn = 5;
    EXPECT_EQ(CellText(List(), 1, stateColumn), "미처리");
    // Carries the key of the call back. SendMessage returns when the window has handled it, so the
    // states can be read at once; the other row must stay as it was.
    Shown()->SendMessage(WM_OPEN_FUNCTION, static_cast<WPARAM>(MAKELONG(0, 1)), reinterpret_cast<LPARAM>("0000000004"));
    EXPECT_EQ(CellText(List(), 1, stateColumn), "완료");
    EXPECT_EQ(CellText(List(), 0, stateColumn), "미처리");
}

}  // namespace
