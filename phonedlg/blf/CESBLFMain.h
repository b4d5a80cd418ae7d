#pragma once

#include "phonedlg/blf/AwayWatch.h"
#include "phonedlg/blf/CESBLFSubScrMain.h"
#include "phonedlg/blf/CESDialSubScrMain.h"
#include "phonedlg/frame/ImageButtons.h"

// The busy-lamp panel: a window beside the main window, or a bar. It also sees whether its user is at the desk.
class CESBLFMain : public CWnd {
public:
    explicit CESBLFMain(PanelShape shape);

    void Open();
    void Refresh();  // the page that is shown
    void Raise();    // before other windows, without the keyboard
    void Take(const TrReply& event);
    void FollowMainWindow();
    void ForgetPlace();  // the one that the user saved
    void ShowOptions();
    void Dock();

    void OnHandBackMessage(HandBack::Due due) { m_lines.onHandBackMessage = std::move(due); }

    BOOL PreTranslateMessage(MSG* message) override;
    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    enum Button { OnTop, SavePlace, AddLines, Settings, Minimise, Close, Menu, LinesTab, KeysTab };

    void AddButtons();
    void AddButton(Button button, const CRect& place, const char* image, const char* tip);
    void ShowStates();  // of the pin and the tabs, on their buttons
    void Fit();
    void OnPaint();
    BOOL OnEraseBkgnd(CDC&) { return TRUE; }
    LRESULT OnHitTest(CPoint screen);
    void OnMouseMove(UINT, CPoint point) { m_buttons.Move(point); }
    void OnMouseLeave() { m_buttons.Leave(); }
    void OnPress(UINT, CPoint point) { m_buttons.Press(point); }
    void OnRelease(UINT, CPoint point);
    void OnMoved();
    void OnSecond();
    void OnOptions(const TrReply& reply);
    void SendOptions(const char* why);
    void Send(TrRequest report, const char* why);
    void OnClose();

    void Run(Button button);
    void ChooseFromMenu();
    void ChooseWhatIsShown();
    void ChangeSettings();
    void SwitchOnTop();
    void ShowOnTop();
    void DockToMainWindow();
    void SaveOwnPlace();
    void ShowPage(bool showsKeys);
    void ReportPresence(AwayWatch::News news);
    PanelLayout LayOut() const;
    int LampCount() const;
    bool IsBar() const { return m_shape != PanelShape::Window; }

    const PanelShape m_shape;
    CESBLFSubScrMain m_lines;
    CESDialSubScrMain m_keys;
    PanelLayout m_layout;
    ImageButtons m_buttons{*this};
    std::vector<Button> m_offered;  // by their place among the image buttons
    CToolTipCtrl m_tips;
    SharedBitmap m_icon;
    AwayWatch m_away;
    DockSide m_dock = DockSide::None;
    bool m_showsKeys = false;  // false: it shows the lines
};
