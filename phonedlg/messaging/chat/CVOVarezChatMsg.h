#pragma once

#include "phonedlg/messaging/AttachedPictures.h"
#include "phonedlg/messaging/chat/CBalloonControl.h"
#include "phonedlg/messaging/MessageField.h"
#include "phonedlg/messaging/MessageTemplate.h"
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
    void TellMessage(const TrReply& event);                            // 0903
    void Write(const CString& text, const MessagePictures& pictures);  // for the user, who then sends it
    bool MayClose() override;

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
    void OnText() { m_text.ShowLength(); }
    void OnAdvertisement();
    void ClearMessage();
    void FindTemplate();
    void ChoosePictures() { m_pictures.Choose(); }
    void RemovePictures() { m_pictures.Clear(); }
    void WriteToMany();
    void Send();
    void OnSent(const OutgoingMessage& message, const CString& typed, const SendOutcome& outcome);
    void ChangeDraft(const CString& formerPeer);
    void ForgetDraft(const CString& peer, const CString& text);

    struct Draft {
        CString text;
        MessagePictures pictures;
    };

    const CString m_userId;
    std::map<CString, Draft> m_drafts;  // of others than the peer, by their numbers
    MessageRecipient m_peer;            // without a number: nobody yet
    Conversation m_conversation;
    CString m_before;                          // yyyymmddhhmmss; what is older hasn't been asked for
    std::vector<MessageRecipient> m_contacts;  // as the rows of the list

    CBalloonControl m_balloons;
    MessageField m_text;
    AttachedPictures m_pictures;
    PictureStore m_received;
    PointsLabel m_points;
    SendRun m_run;
    PendingReply m_asksForOlder{*this, PendingReply::Input::Free};
    QuietQuestion m_asksForContacts;
};
