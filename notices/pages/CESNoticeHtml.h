#pragma once

#include "notices/pages/HtmlNotice.h"
#include "notices/pages/PageFetch.h"
#include "platform/controls/CWebView.h"

// Shows the page of a notice after the login. A click anywhere in it leads to the notice's link.
class CESNoticeHtml : public CESBaseDlgEx {
public:
    explicit CESNoticeHtml(HtmlNotice notice);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnPage(const TrReply& piece);
    void OnClick();
    LRESULT OnLinkInPage(WPARAM, LPARAM address);

    const HtmlNotice m_notice;
    CWebView m_view;
    PageFetch m_page{*this, PendingReply::Input::Free};
};
