/*
 * Brings up two logged-in lines in one process and a window that takes the main window's place.
 * Server events arrive at MainWindowEar as window messages; it notes line events and wanted
 * functions for the tests, and hands call and lamp events to two callbacks that a test can
 * replace. LoggedInLines starts the server, then the installation on its port, then the window,
 * and logs the users in against them. On the way down, the lineport and the connections end while
 * window and server still exist.
 */
#pragma once

#include "common/keys.h"
#include "platform/window/CWnd.h"
#include "store/Ledgerbase.h"
#include "telephony/Lineport.h"
#include "tests/main/InstalledPelta.h"
#include "tests/support/logins.h"
#include "tests/support/messages.h"
#include "transactions/events.h"
#include "transactions/HeardCalls.h"
#include "uibase/dialog/mainwindow.h"

#include <gtest/gtest.h>

#include <map>
#include <vector>

// Hears what the main window would.
class MainWindowEar : public CWnd {
public:
    MainWindowEar() {
        CreateEx(0, "", "", WS_POPUP, CRect(), nullptr);
        SetMainFrame(this);
    }
    ~MainWindowEar() override { SetMainFrame(nullptr); }

    std::vector<LineEvent> heard;
    std::function<void(const TrReply& event)> onCall = [](const TrReply&) {};
    std::function<void(const TrReply& event)> onLamp = [](const TrReply&) {};  // another line's lamp changes, and nothing else
    std::map<MainFunction, Caller> functions;                                  // asked for by WM_OPEN_FUNCTION, and for whom
    bool isLocked = false, isMessageHere = false;

private:
    // What lParam points to depends on the function: a MessageResendRow for Message, of which just
    // the number is kept, and a Caller for the others.
    static Caller CallerOf(MainFunction function, LPARAM data) {
        if (function != MainFunction::Message) return *reinterpret_cast<const Caller*>(data);
        return {.number = reinterpret_cast<const MessageResendRow*>(data)->number.Text()};
    }
    void TellOfLine(const TrReply& told) {
        // Held in a variable so that the text lives as long as event, which is built from a
        // pointer to it.
        const std::string completed = m_calls.Completed(told);
        const TrReply event(completed.data());
        event.Code() == trevent::otherLineChanged ? onLamp(event) : onCall(event);
    }
    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        if (message == WM_LINE_EVENT) heard.push_back(*reinterpret_cast<const LineEvent*>(lParam));
        if (message == WM_EXCHANGE_CONNECT_FAILED) isLocked = true;
        const auto function = static_cast<MainFunction>(wParam);
        // A second request for the same function replaces the first, so the size of the map counts
        // different functions, not requests.
        if (message == WM_OPEN_FUNCTION) functions[function] = CallerOf(function, lParam);
        if (message == WM_SERVER_REPLY && wParam == trevent::message) isMessageHere = true;
        if (message == WM_SERVER_REPLY &&
            (wParam == trevent::call || wParam == trevent::otherCall || wParam == trevent::otherLineChanged))
            TellOfLine(TrReply(reinterpret_cast<const char*>(lParam)));
        return CWnd::WindowProc(message, wParam, lParam);
    }

    HeardCalls m_calls;
};

// Two lines of the example company in this program, with the operator's server and the exchange behind them.
struct LoggedInLines {
    static constexpr const char *one = "0215881001", *two = "0215881002", *outside = "01012345678";

    explicit LoggedInLines(const std::function<void(Company& company)>& prepare = {}) {
        // The file is changed and saved before anybody logs in, and the server is restarted to
        // work from it.
        if (prepare) {
            Company company(server.CompanyFile());
            prepare(company);
            company.Save();
            server.Restart();
        }
        for (const char* id : {one, two}) AddUser(id, LineProduct::Centrex);
        EXPECT_TRUE(Until([] { return ZlIsConnected(one) && ZlIsConnected(two); }));
    }
    ~LoggedInLines() {
        DestroyLineport();
        ServerDisConnectAll();
    }

    void AddUser(const char* id, LineProduct product, const char* password = "7350") {
        _ESUserInfo user;
        user.userId = id;
        // The last digit of the number keeps the keys of the two lines apart: 0215881001 gives
        // 00000000011, and 0215881002 gives 00000000012.
        user.userKey = "0000000001" + CString(id).Right(1);
        user.companyId = "00000000100";
        user.webPassword = password;
        user.phoneType = product;
        // The line that is added while there is no main user yet becomes the main one.
        if (GetMainID().IsEmpty()) SetUserInfo(user);
        SetCompanyID(user.companyId.bytes, sizeof user.companyId);
        AddSubUserInfo(user);
        CString folder;
        ESPATHGetSystemPath(folder);
        LoadUserEnvInfo(id, folder);
        // This logs in with the default password of LoginRequest; the password parameter goes into
        // webPassword and has no part in it.
        EXPECT_TRUE(ConnectAndLogIn(id, server.Port(), window.m_hWnd));
        ZlLogin(id);
    }

    OperatorServer server;
    InstalledPelta installation{server.Port()};
    MainWindowEar window;
};
