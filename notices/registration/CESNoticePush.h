/*
 * Joins a list of registered notices with a form for writing one. The two halves meet in
 * m_selected, which says what Delete removes, and in m_shown, against which the fields are
 * compared before a draft is given up. List, text and changes each have their own request member,
 * so their answers are kept apart.
 */
#pragma once

#include "notices/registration/Addressee.h"
#include "transactions/notices.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

// Where the operator's staff registers the notices that users get, and deletes them.
class CESNoticePush : public CESBaseDlgEx {
public:
    CESNoticePush();
    bool HasUnsaved() const override;
    const char* LossQuestion() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    // What the list knows of a notice; its text is fetched when the row is clicked.
    struct Registered {
        CString key, title;
        NoticeKind kind;
        Addressee addressee;
    };
    struct Draft {
        CString title, text;
        bool operator==(const Draft& other) const { return title == other.title && text == other.text; }
    };

    // The list
    void Search();
    void OnLastPage();
    void OnNotices(const TrReply& reply);
    void OnRow(GridCell cell);
    void OnText(const TrReply& reply);

    // The notice that is being written
    void ChooseKind(WPARAM button, LPARAM);
    void ChooseEveryone() { SetAddressee(Scope::Everyone, {}); }
    void ChooseOneCompany();
    void ChooseOneUser();
    void FindCompany();
    void FindUser();
    void SetAddressee(Scope scope, Addressee addressee);
    void ShowNotice(NoticeKind kind, const CString& title, const CString& text);
    void Clear();
    Draft Written() const;

    void Register();
    void Delete();
    void Send(const TrRequest& request, const Draft& sent);

    CString FirstGap() const;  // why it can't be registered yet
    NoticeKind Kind() const;
    TrRequest ChangeRequest(const char* operation) const;
    CGridworkMng& List() const;

    std::vector<Registered> m_notices;
    // Index into m_notices, or -1 for none; it has to be reset whenever that list is emptied.
    int m_selected = -1;
    // Kept apart from m_addressee.Reach(), since the user picks the scope first: with OneUser the
    // ids can still be empty, which FirstGap reports.
    Scope m_scope = Scope::Everyone;
    Addressee m_addressee;
    Draft m_shown;  // before the user has typed
    PendingReply m_search{*this};
    PendingReply m_reading{*this};
    Saving m_changing{*this, Saving::Doubles};
};
