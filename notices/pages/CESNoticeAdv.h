#pragma once

#include "notices/pages/HtmlNotice.h"
#include "notices/pages/PageFetch.h"
#include "notices/pages/PageUpload.h"
#include "platform/controls/CWebView.h"
#include "uibase/dialog/CGridworkMng.h"

// Where the operator's staff registers the web pages that users see after their login.
class CESNoticeAdv : public CESBaseDlgEx {
public:
    CESNoticeAdv();
    bool HasUnsaved() const override;
    const char* LossQuestion() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Search();
    void OnLastPage();
    void OnNotices(const TrReply& reply);
    void OnRow(GridCell cell);
    void OnPage(const TrReply& piece);

    void ChooseFile();
    void Show(const HtmlNotice& notice);
    void Clear();

    void Register();
    void Change();
    void Delete();
    void Send(const char* operation, const CString& key);
    void ShowProgress(int sent, int size) const;
    void LoadAnew();

    const HtmlNotice* Selected() const;
    const NoticePage* Page() const;
    HtmlNotice Typed() const;
    TrRequest Request(const char* operation, const CString& key) const;
    CGridworkMng& List() const;

    std::vector<HtmlNotice> m_notices;
    int m_selected = -1;
    HtmlNotice m_shown;                   // before the user has typed
    std::optional<NoticePage> m_fetched;  // the selected notice's
    std::optional<NoticePage> m_chosen;   // in its place, or for a new one
    CWebView m_preview;
    PendingReply m_search{*this};
    PageFetch m_fetch{*this, PendingReply::Input::Held};
    PageUpload m_upload{*this, [this](int sent, int size) { ShowProgress(sent, size); }};
};
