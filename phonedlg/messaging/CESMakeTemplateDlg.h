#pragma once

#include "phonedlg/messaging/AttachedPictures.h"
#include "phonedlg/messaging/MessageField.h"
#include "phonedlg/messaging/MessageTemplate.h"
#include "store/records.h"
#include "uibase/requests/Saving.h"

// Makes templates, one after the other; or, modal, changes one.
class CESMakeTemplateDlg : public CESBaseDlgEx {
public:
    CESMakeTemplateDlg(CWnd* owner, const _ESUserInfo& author, MessageTemplate changed = {});
    const MessageTemplate& Saved() const { return m_template; }
    bool HasUnsaved() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    bool IsNew() const { return m_template.key.IsEmpty(); }
    void OnPaint();
    void OnChange() { m_text.ShowLength(); }
    void OfferPlaceholders() { m_text.OfferPlaceholders(); }
    void ShowPlaceholders();
    void Clear();
    void ChoosePictures() { m_pictures.Choose(); }
    void RemovePictures() { m_pictures.Clear(); }
    void Save();
    void Send(const MessageTemplate& written);
    MessageTemplate Written() const;

    const _ESUserInfo m_author;  // whose template it is
    MessageTemplate m_template;  // as it was shown or saved last
    MessageField m_text;
    AttachedPictures m_pictures;
    Saving m_saving{*this, Saving::Doubles, m_author.userId.Text()};
};
