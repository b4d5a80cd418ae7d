#pragma once

#include "phonedlg/frame/CVOVarezBase.h"
#include "phonedlg/messaging/MessageEditor.h"
#include "phonedlg/messaging/PointsLabel.h"
#include "phonedlg/messaging/RecipientList.h"
#include "phonedlg/messaging/SendRun.h"

// Writes a message and sends it to one or many.
class CVOVarezMsg : public CVOVarezBase {
public:
    CVOVarezMsg(const CString& userId, MessageDraft draft);

    void Show(const MessageDraft& draft);      // in place of what the window has
    void GoOnWith(const MessageDraft& draft);  // as if the user had written it here
    bool IsFree() const;                       // nothing would be lost if it showed another message
    void AskForPoints() { m_points.Refresh(); }
    bool HasUnsaved() const override;
    const char* LossQuestion() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnPaint();

    MessageDraft Written() const;

    // Text and pictures
    void OnText() { m_editor.Text().ShowLength(); }
    void OnRightClick();
    void OnAdvertisement() { m_editor.Text().FollowMark(); }
    void ClearText() { m_editor.ClearText(); }
    void FindTemplate();
    void ChoosePictures() { m_editor.Pictures().Choose(); }
    void RemovePictures() { m_editor.Pictures().Clear(); }

    // Recipients
    void AddTyped();
    void FindCustomers();
    void TakeFailed();
    void OnCell(GridCell cell);
    void ClearRecipients();
    void ShowCount();

    // When and from whom
    void OnReserved();
    void AskForTime();
    void OnTime(WPARAM words, LPARAM time);
    void Reserve(const CString& time);

    void OpenChat();
    void Send();
    void Start(OutgoingMessage message, const MessageDraft& written);
    void OnSent(const SendOutcome& outcome);
    void ShowResults(const SendOutcome& outcome);
    void Remove(const std::set<CString>& numbers);
    bool HandOn(const OutgoingMessage& rest);

    MessageDraft m_settled;  // what was shown or sent last
    MessageEditor m_editor;
    RecipientList m_recipients;
    CString m_reservedTime;  // yyyymmddhhmmss; empty: now
    OutgoingMessage m_sent;  // by the run
    MessageDraft m_written;  // the same as the user had written it
    SendRun m_run;
    PointsLabel m_points;
};
