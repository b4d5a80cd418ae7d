/*
 * Declares the main window, which joins the pages, function bar, presence button, banner, tray
 * icon and server desk. Menu functions, server news, other windows' messages and the user's clicks
 * each enter through their own group of methods and are mostly passed on to one of these parts.
 * The parts are created only in OnInitDialog, so the methods that use them need an initialised
 * window. Every way of ending the program goes through End, which holds the request back while
 * saves run or a window wants to stay.
 */
#pragma once

#include "main/banner/Banner.h"
#include "main/functions/FunctionBar.h"
#include "main/presence/PresenceButton.h"
#include "main/restart.h"
#include "main/screens/Screens.h"
#include "main/server/PostedNotices.h"
#include "main/server/Recordings.h"
#include "main/ServerSession.h"
#include "platform/system/CNotifyIcon.h"
#include "uibase/alert/AlertPlace.h"
#include "uibase/dialog/CESBaseDlgEx.h"

#include <map>
#include <optional>

// Only declared here, so the destructor is defined in the source file, where the type is complete
// and unique_ptr can delete it.
class ServerDesk;

// ShowStatus uses the value as an index into its colours, so a new state needs a colour at the
// same position.
enum class Connection { Up, Waits, Lost };

// The main window. It lives in the notification area; closing it only hides it there.
class CESMainDlg : public CESBaseDlgEx {
public:
    static constexpr int MenuButton = mainMenuButton;

    explicit CESMainDlg(ServerSession& session);
    ~CESMainDlg() override;

    // Where there is no notification area to hide in, this asks whether to end the program
    // instead.
    void CloseDialog() override;
    BOOL PreTranslateMessage(MSG* message) override;
    static const MessageTable& Table();

    // For the functions of its menus
    void Open();
    void OpenFunction(const Function& function, const Caller& caller);
    void ShowScreen(Screen screen);
    void ChooseLine();
    void LogInAnotherUser();
    void ChangePassword();
    void RestartAsSameUser(Restart how);
    void AskToEnd();
    void ShowLampPanel(bool isShown);
    void SwitchLampPanel() { ShowLampPanel(!m_showsLampPanel); }
    const CString& BannerAddress() const { return m_banner.Address(); }

    // For what the server tells
    CallScreen& Calls() const { return m_screens->Calls(); }
    // Valid only after OnInitDialog has created the desk; nothing is checked here.
    ServerDesk& Server() const { return *m_server; }
    void ShowStatus(Connection state, const CString& text);
    void ShowBalloon(const char* title, const char* text) { m_trayIcon->ShowBalloon(title, text); }
    void OnStoreLoaded();  // lists, rights and options of the user, after each login

protected:
    BOOL OnInitDialog() override;
    CSize SizeAroundForm() const override;
    const MessageTable& Messages() const override { return Table(); }

private:
    static constexpr TimerId endTimer = 4;

    void OpenBanner();
    void KeepPlace() const;
    void TakeFormerPlace();
    void OpenLampPanel(bool isFirst);

    // What other windows ask for
    LRESULT OnOpenFunction(WPARAM number, LPARAM data);
    void OnShowPhonebook() { ShowScreen(Screen::Phonebook); }
    void OnShowCalls() { ShowScreen(Screen::Calls); }
    void OnRefreshScreens(WPARAM what, LPARAM);
    void OnCustomerSaved(const TrReply& card) { m_screens->TellCustomerSaved(card); }
    void OnBannerOption();
    void OnDeskPhoneCall(WPARAM, LPARAM call);
    void OnExchangeRefused();
    void OnLineEvent();
    void OnLampPanel(WPARAM what, LPARAM presence);
    void OnRestartRequest(WPARAM, LPARAM toLoginWindow);
    void OnRecordUploaded(WPARAM, LPARAM text);
    void OnCurrentUserChanged();
    void OnStartRecovery(WPARAM starter, LPARAM);
    LRESULT OnSessionEnds();

    // What the user does
    void OnDestroy();
    void OnActivateApp();
    void OnActivate(WPARAM how, LPARAM);
    void OnMove(UINT, int, int);
    void OnButton(WPARAM id, LPARAM);
    void OnMenuButton(WPARAM id, LPARAM);
    void OnPresenceButton() { m_presence->Choose(); }
    void OnTab() { m_screens->OnTabChosen(); }
    void OnTrayIcon(WPARAM, LPARAM mouse);
    void RestartAndEnd(Restart how);
    void EndFor(Restart how);
    enum class Ending { Wished, ForRestart, ForUpdate };  // but for the first they wait for what the user has typed
    // Gives 4, 5 and 6, so each kind of ending waits on a timer of its own. 3 already belongs to
    // the forwarding times.
    static TimerId TimerOf(Ending ending) { return endTimer + static_cast<TimerId>(ending); }
    // Runs the given step at once, keeps it in m_ends while saves are under way, or lets EndAfter
    // try again later. A wished ending is dropped when a window stays, since the user can ask
    // again.
    void End(Ending ending, const std::function<void()>& end);
    void EndAfter(HWND staying, Ending ending, const std::function<void()>& end);
    void OnSavesOver();

    ServerSession& m_session;
    std::unique_ptr<ServerDesk> m_server;
    std::optional<Screens> m_screens;
    std::optional<FunctionBar> m_bar;
    std::optional<PresenceButton> m_presence;
    Banner m_banner;
    PostedNotices m_notices;
    Recordings m_recordings;
    std::optional<CNotifyIcon> m_trayIcon;
    SharedBitmap m_picture;
    // One for each kind: a repeated request replaces the earlier one. OnSavesOver empties the map
    // before it tries them, so that End can put them back.
    std::map<Ending, std::function<void()>> m_ends;  // those that wait for saves
    // If this window is gone, an ending for an update is called off.
    HWND m_starter = nullptr;                        // its window, while it waits with an update for the program's end
    bool m_showsLampPanel = false;
    bool m_isStoreLoaded = false;
};
