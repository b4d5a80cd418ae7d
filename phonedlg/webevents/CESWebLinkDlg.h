#pragma once

#include "phonedlg/webevents/weblink.h"
#include "platform/controls/CWebView.h"
#include "store/records.h"
#include "uibase/dialog/CESBaseDlgEx.h"

// The company's page about a call, in a window whose place and size the settings say.
class CESWebLinkDlg : public CESBaseDlgEx {
public:
    explicit CESWebLinkDlg(const _ESWebLinkInfo& settings);

    static bool Show(const _ESWebLinkInfo& settings, const WebRequest& request);  // false: nothing here can show pages

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    void Close() override;

private:
    void Place();
    void OnSize();
    void OnTitle(WPARAM, LPARAM title) { SetWindowText(reinterpret_cast<const char*>(title)); }
    void KeepPlace() const;

    _ESWebLinkInfo m_settings;
    CWebView m_view;
    CRect m_placed;
    bool m_canShow = false;
};
