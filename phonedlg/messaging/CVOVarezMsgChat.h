#pragma once

#include "phonedlg/frame/CVOVarezBase.h"
#include "phonedlg/messaging/MessageEditor.h"
#include "phonedlg/messaging/PointsLabel.h"
#include "phonedlg/messaging/SendRun.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/RowRests.h"

// Sends messages to one person, below what was written to him and came from him.
class CVOVarezMsgChat : public CVOVarezBase {
public:
    explicit CVOVarezMsgChat(MessageRecipient recipient);
    void TellMessage(const TrReply& event);  // 0903: one came in
    bool HasUnsaved() const override { return m_run.IsRunning() || !m_text.Text().IsEmpty(); }
    const char* LossQuestion() const override { return UnsentQuestion(m_run.IsRunning()); }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    struct Line {
        CString key, when, text;
        bool isReceived;
    };

    void OnPaint();
    void OnText() { m_text.ShowLength(); }

    void OnTyping() { m_isTyped = true; }
    void TakeTyped();
    void FindCustomer();
    void ShowRecipient() const;

    void AskForNewest();
    void AskForOlder();
    void OnPage(const TrReply& reply);
    void OnRest(const TrReply& reply);
    void Append(Line line);
    void ShowLines() const;

    void ClearText();
    void SendByEnter();
    void Send();
    void OnSent(const SendOutcome& outcome, const CString& text);

    MessageRecipient m_recipient;
    bool m_isTyped = false;  // the number in the field is new, and not taken over yet
    std::vector<Line> m_lines;
    MessageField m_text;
    PointsLabel m_points;
    SendRun m_run;
    PendingReply m_history{*this, PendingReply::Input::Free};
    RowRests m_rests;
};
