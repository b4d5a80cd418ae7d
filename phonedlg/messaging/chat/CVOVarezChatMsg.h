#pragma once

#include "phonedlg/messaging/chat/CBalloonControl.h"
#include "phonedlg/messaging/MessageEditor.h"
#include "phonedlg/messaging/PointsLabel.h"
#include "phonedlg/messaging/SendRun.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/PendingReply.h"

// The messages between the user and one number, as a conversation that goes on while it is open.
class CVOVarezChatMsg : public CESBaseDlgEx {
public:
    CVOVarezChatMsg(const CString& userId, MessageRecipient peer);

    bool IsWith(const CString& userId, const CString& number) const {  // a line of the user's, and whom it writes to
        return userId == m_userId && PlainNumber(number) == m_peer.number;
    }
    void TellMessage(const TrReply& event);                                     // 0903
    void Show(const MessageDraft& draft) { m_editor.Show(m_settled = draft); }  // for the user, who then sends it
    void GoOnWith(const MessageDraft& draft) { m_editor.Show(draft); }          // as if the user had written it here
    bool HasUnsaved() const override;
    const char* LossQuestion() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    CString WorkFor(const CString& userId);
    void OnPaint();

    // With whom
    void TalkTo(MessageRecipient peer);
    void ShowPeer();
    void TakeTyped();
    void FindCustomer();
    void OnContact(GridCell cell);
    void AskForContacts();

    // What was said
    void AskForOlder();
    void OnOlder(const TrReply& reply);
    void AskForRest(CChatMsgAry& message);
    void OnRest(const TrReply& reply);
    void Add(CChatMsgAry message);
    bool Knows(const CString& key) const;
    void Change(const CString& key, const std::function<void(CChatMsgAry& message)>& change);
    void OpenPicture(const CChatMsgAry& message, std::size_t picture) const;

    // What the user says
    void OnText() { m_editor.Text().ShowLength(); }
    void OnAdvertisement() { m_editor.Text().FollowMark(); }
    void ClearMessage();
    void FindTemplate();
    void ChoosePictures() { m_editor.Pictures().Choose(); }
    void RemovePictures() { m_editor.Pictures().Clear(); }
    void WriteToMany();
    void Send();
    void OnSent(const OutgoingMessage& message, const MessageDraft& written, const SendOutcome& outcome);
    void ChangeDraft(const CString& formerPeer);
    void ForgetDraft(const CString& peer, const MessageDraft& sent);

    const CString m_userId;
    std::map<CString, MessageDraft> m_drafts;  // of others than the peer, by their numbers
    MessageDraft m_settled;                    // what was shown last
    MessageRecipient m_peer;                   // without a number: nobody yet
    Conversation m_conversation;
    CString m_before;                          // yyyymmddhhmmss; what is older hasn't been asked for
    std::vector<MessageRecipient> m_contacts;  // as the rows of the list

    CBalloonControl m_balloons;
    MessageEditor m_editor;
    PictureStore m_received;
    PointsLabel m_points;
    SendRun m_run;
    PendingReply m_asksForOlder{*this, PendingReply::Input::Free};
    QuietQuestion m_asksForContacts;
};
