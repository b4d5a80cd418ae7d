#pragma once

#include "phonedlg/frame/CVOVarezBase.h"
#include "uibase/dialog/finished.h"
#include "uibase/requests/ReservedCallLook.h"

// What the windows of a reserved call have in common: its moment and how it is kept. Saving leaves them open.
class ReservedCallDialog : public CVOVarezBase {
public:
    using CVOVarezBase::CVOVarezBase;
    bool HasUnsaved() const override;

    // For the forms of derived windows
    static FormControl MomentLine(int top);
    static FormControl SaveLine();
    static FormControl CancelLine();

protected:
    static constexpr int SaveButton = 4029, CancelButton = 4010, MomentButton = 4026;

    static const MessageTable& Table();
    const MessageTable& Messages() const override { return Table(); }

    virtual void Save() = 0;
    virtual void OnMoment(WPARAM words, LPARAM text);
    bool HasMoment();  // false: the user is told that it is missing
    TrRequest Request(const CString& key, CallOutcome outcome) const;
    void Keep(const TrRequest& request);  // unless somebody else has handled the call, and the user leaves it at that
    virtual CString Typed() const = 0;    // all that would be lost

    CString m_moment;    // YYYYMMDDhhmmss, once it is chosen
    CString m_savedKey;  // by which the server knows what has been saved here
    CString m_settled;   // what was typed when it was shown or saved
    ReservedCallState m_known{CallOutcome::Open, ""};

private:
    void ChooseMoment();
    bool MayWriteOver(const ReservedCallState& found) const;
    void Send(const TrRequest& request, const CString& typed);
    void OnSaved(const SavedRequest& saved);

    Saving m_saving{*this, Saving::Doubles, m_userId};
    ReservedCallLook m_look{m_saving};
};
