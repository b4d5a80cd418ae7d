#pragma once

#include "uibase/dialog/MessageTextDialog.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

namespace settings {

// One of the user's two basic messages. A new one is an advertisement, with what the law asks of it around the text.
class CESTemplate : public MessageTextDialog {
public:
    enum { SaveButton = 4048, Mark = 4056, Refusal = 4060 };
    explicit CESTemplate(int number);
    bool HasUnsaved() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    CString AsSent(const CString& typed) const override;
    CString Title() const { return CString::Formatted("기본%d", m_number); }
    void AskForStored(const CString& nextKey = "");
    void OnStored(const TrReply& reply);
    void Save();
    void ShowAdvertisement();

    const int m_number;
    const CString m_before, m_behind;  // the text of an advertisement
    CString m_key;                     // of the stored message
    CString m_known;                   // what was typed when it came or was saved
    bool m_isAdvertisement = true, m_isLoaded = false;
    PendingReply m_question{*this};
    BlockKeys m_blocks;
    Saving m_saving{*this, Saving::Doubles};
};

}  // namespace settings
