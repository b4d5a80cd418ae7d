#pragma once

#include "phonedlg/frame/CVOVarezBase.h"
#include "phonedlg/messaging/AttachedPictures.h"
#include "phonedlg/messaging/MessageField.h"
#include "phonedlg/messaging/MessageTemplate.h"
#include "phonedlg/messaging/PointsLabel.h"
#include "phonedlg/messaging/RecipientList.h"

// Writes a message and sends it to one or many.
class CVOVarezMsg : public CVOVarezBase {
public:
    struct Draft {
        MessageRecipient recipient{};  // without a number: nobody yet
        CString text{};
        MessagePictures pictures{};
    };

    CVOVarezMsg(const CString& userId, Draft draft);

    void Rewrite(const Draft& draft);  // for this recipient alone
    void AskForPoints() { m_points.Refresh(); }
    bool IsBusy() const { return m_run.IsRunning() || m_pictures.IsBusy() || !GetTopLevelParent()->IsWindowEnabled(); }
    bool MayClose() override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnPaint();

    // Text and pictures
    void TakeText(const CString& text);
    void OnText() { m_text.ShowLength(); }
    void OnRightClick();
    void OnAdvertisement();
    void ClearText();
    void FindTemplate();
    void UseTemplate(const MessageTemplate& chosen);
    void ChoosePictures() { m_pictures.Choose(); }
    void RemovePictures() { m_pictures.Clear(); }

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
    void Reserve(const CString& time, const CString& words);

    void OpenChat();
    void Send();
    void Start(OutgoingMessage message);
    void OnSent(const SendOutcome& outcome);
    void ShowResults(const SendOutcome& outcome);

    Draft m_draft;
    MessageField m_text;
    AttachedPictures m_pictures;
    RecipientList m_recipients;
    CString m_reservedTime;        // yyyymmddhhmmss; empty: now
    CString m_sentText, m_sender;  // of the run
    SendRun m_run;
    PointsLabel m_points;
};
