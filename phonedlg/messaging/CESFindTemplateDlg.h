#pragma once

#include "phonedlg/messaging/MessageTemplate.h"
#include "store/records.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

// Lists a user's templates for a window that writes messages. A click hands one over.
class CESFindTemplateDlg : public CESBaseDlgEx {
public:
    using Use = std::function<void(const MessageTemplate& chosen)>;
    CESFindTemplateDlg(CWnd* owner, const _ESUserInfo& author, Use use);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Search();
    TrRequest SearchRequest() const;
    void OnTemplates(const TrReply& reply);
    void OnClick(GridCell cell);
    void OnRightClick(GridCell cell);
    void Change(const MessageTemplate& meant);
    void Delete(const CString& key);
    void Remove(const CString& key);
    void Make();
    void ShowRow(int row);

    CWnd* const m_owner;
    const _ESUserInfo m_author;  // whose templates they are
    const Use m_use;
    CString m_searched;
    std::vector<MessageTemplate> m_templates;  // as the rows of the list
    BlockKeys m_blocks;
    PendingReply m_search{*this};
    Saving m_deleting{*this, Saving::Doubles, m_author.userId.Text()};
};
