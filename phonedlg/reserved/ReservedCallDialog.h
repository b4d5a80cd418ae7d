#pragma once

#include "phonedlg/frame/CVOVarezBase.h"
#include "uibase/dialog/finished.h"
#include "uibase/requests/PendingReply.h"

// What the windows of a reserved call have in common: its moment and how it is kept. Saving leaves them open.
class ReservedCallDialog : public CVOVarezBase {
public:
    using CVOVarezBase::CVOVarezBase;

    // Lines of the forms
    static FormControl MomentLine(int top);
    static FormControl SaveLine();
    static FormControl CancelLine();

protected:
    static constexpr int SaveButton = 4029, CancelButton = 4010, MomentButton = 4026;

    static const MessageTable& Table();
    const MessageTable& Messages() const override { return Table(); }

    virtual void Save() = 0;
    bool HasMoment();  // false: the user is told that it is missing
    TrRequest Request(const CString& key, const char* kind) const;
    void Keep(const TrRequest& request) { m_question.Change(request, m_userId); }

    CString m_moment;    // YYYYMMDDhhmmss, once it is chosen
    CString m_savedKey;  // by which the server knows what has been saved here

private:
    void ChooseMoment();
    void OnMoment(WPARAM words, LPARAM text);
    void OnSaved(const TrReply& reply);

    PendingReply m_question{*this};
};
