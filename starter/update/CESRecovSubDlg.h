#pragma once

#include "platform/window/CDialog.h"
#include "starter/parts/CMyProgress.h"
#include "starter/parts/CMyToolBtn.h"
#include "starter/update/Updater.h"

#include <array>

class BackgroundWork;

// The panel of the login window that shows how far the connection, the update and the start are. Its stop button is the owner's.
class CESRecovSubDlg : public CDialog, public UpdateObserver {
public:
    explicit CESRecovSubDlg(BackgroundWork& work);

    void Clear();
    void SetStatus(const CString& text);
    void SetRow(int row, const CString& text, int percent);
    void HideRows();

    // From the updater's thread.
    void ShowStatus(const CString& text) override;
    void ShowFile(int row, const CString& text, int percent) override;
    void HideFiles() override;

    BOOL PreTranslateMessage(MSG* message) override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    BOOL OnEraseBkgnd(CDC& dc);
    CBrush* OnCtlColor(CtlColorRequest& request);
    void OnStop();

    BackgroundWork& m_work;
    CBitmap m_ground;
    CBrush m_white;
    CMyToolBtn m_stop;
    std::array<CMyProgress, updateRows> m_bars;
};

constexpr UINT WM_STOP_UPDATE = WM_APP + 1;  // to the login window: the user wants no more of it
