#pragma once

#include "phonedlg/messaging/AttachedPictures.h"
#include "phonedlg/messaging/automatic/AutoMessageSettings.h"
#include "phonedlg/messaging/MessageField.h"

// The message after a call: its text and pictures, and which calls get it.
class CESMakeAutoMsg : public AutoMessageSettings {
public:
    CESMakeAutoMsg();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void ShowStored() override;
    bool IsInUse() const override;
    TrRequest Written() const override;
    void Save() override;

    void OnPaint();
    void OnText() { m_text.ShowLength(); }
    void ChooseRadio(WPARAM id, LPARAM);
    void OnAdvertisement();
    void Advertise(bool isAdvertisement);
    void ClearText();
    void ChoosePictures() { m_pictures.Choose(); }
    void RemovePictures() { m_pictures.Clear(); }

    MessageField m_text;
    AttachedPictures m_pictures;
};
