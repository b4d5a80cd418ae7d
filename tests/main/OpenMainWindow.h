/*
 * Brings up the logged-in main window for the tests derived from it. The constructor shapes the
 * server's data, logs in, creates the window and waits until groups and notes have arrived, so a
 * test starts with everything loaded. The helpers read the call list and a label, or hand the
 * window an event.
 */
#pragma once

#include "controls/label/Captionkit.h"
#include "main/CESLoginWnd.h"
#include "main/CESMainDlg.h"
#include "main/screens/CallScreen.h"
#include "main/server/ServerDesk.h"
#include "store/Ledgerbase.h"
#include "tests/main/InstalledPelta.h"
#include "tests/support/messages.h"
#include "tests/support/windows.h"
#include "transactions/TrRecord.h"

#include <gtest/gtest.h>

// The main window with its server, logged in and with all that it loads.
class MainWindow : public testing::Test {
protected:
    explicit MainWindow(void (*prepare)(OperatorServer& server) = nullptr) {
        server.Change([](Company& company) {  // no window stands in front
            for (const char* table : {"notices", "html-notices"}) company[table].entries.clear();
            Table& templates = company["templates"];
            // Copied before the original gets its short text, so the copy keeps the longer one and
            // goes to the front under its own key and title.
            Entry longer = templates.entries.front();
            templates.entries.front().Set("text", "짧은 제목");
            longer.Set("key", "00000000009");
            longer.Set("title", "기본1 인사");
            templates.entries.insert(templates.entries.begin(), longer);
        });
        // Runs before the login, so a test can still change what the window will load.
        if (prepare) prepare(server);
        // Groups outlive a fixture. Left in place, they would end the wait below before the server
        // had answered.
        for (const char* line : {"0215881001", "0215881002"}) SetGroupMngList(line, {});  // of the test before
        EXPECT_TRUE(CESLoginWnd(session, nullptr).LogIn());
        window->Create();
        handle = window->m_hWnd;
        window->ShowWindow(SW_SHOW);
        EXPECT_TRUE(Until([] { return HasGroups("0215881001") && HasGroups("0215881002"); }));
        EXPECT_TRUE(Until([&] { return ListNotes("통화함") && ListNotes("금요일에 찾으러 가겠습니다."); })) << "of the last days";
    }
    ~MainWindow() override {
        // Asks by handle, because a test may have closed the window and the object is gone with
        // it.
        if (IsWindow(handle)) window->DestroyWindow();
        CloseWhatIsNotShownYet();
        session.Close();
    }

    // The list of notices waits unseen for its first ones. It would complain in another test that none came.
    static void CloseWhatIsNotShownYet() {
        // Serves only as a starting point from which the other top-level windows can be walked.
        CWnd any;
        any.CreateEx(0, "", "", WS_POPUP, CRect(), nullptr);
        std::vector<HWND> dialogs;
        for (CWnd* each = any.GetWindow(GW_HWNDFIRST); each; each = each->GetWindow(GW_HWNDNEXT))
            if (dynamic_cast<CESBaseDlgEx*>(each)) dialogs.push_back(each->m_hWnd);
        // The handles were gathered first, since destroying a window during the walk would break
        // the chain. Destroying one may take another with it, so each is checked again.
        for (const HWND each : dialogs)
            if (IsWindow(each)) CWnd::FromHandle(each)->DestroyWindow();
    }

    static bool HasGroups(const char* line) {
        std::vector<_ESGroupMng> groups;
        return GetGroupMngList(line, groups) != 0;
    }
    // The event is a copy that lives until SendMessage returns, so the pointer to its record stays
    // valid meanwhile.
    void Tell(TrRecord event) const {  // as the server does
        window->Server().SendMessage(WM_SERVER_REPLY, static_cast<WPARAM>(event.Row().Number(trheader::code)),
                                     reinterpret_cast<LPARAM>(event.Record()));
    }
    CWnd* CallList() const { return window->Calls().GetDlgItem(SubScreen::list); }
    bool ListNotes(const char* text) const {
        constexpr int noteColumn = 4;
        for (int row = 0; row < GridworkGetRowCount(CallList()); ++row)
            if (Cell(row, noteColumn) == text) return true;
        return false;
    }
    CString Cell(int row, int column) const { return CellText(CallList(), row, column); }
    bool StatusSays(const char* words) const { return LabelText(*window, 1005).Find(words) >= 0; }

    // The order of these members matters: the installation needs the server's port.
    OperatorServer server;
    InstalledPelta installation{server.Port()};
    ServerSession session{InstalledPelta::Command()};
    CESMainDlg* window = new CESMainDlg(session);  // gone with its window
    HWND handle = nullptr;
};
