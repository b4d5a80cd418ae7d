#pragma once

#include "phonedlg/messaging/pictures.h"
#include "uibase/dialog/CESBaseDlgEx.h"

#include <array>

// Asks which pictures go with a message. What was attached before stays until another file takes its place.
class CESSubAddMmsImageDlg : public CESBaseDlgEx {
public:
    CESSubAddMmsImageDlg(CWnd* parent, const MessagePictures& pictures);
    const MessagePictures& Pictures() const { return m_pictures; }  // after IDOK

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Choose(WPARAM button, LPARAM);
    void Accept();
    void Show();

    std::array<MessagePicture, mostPictures> m_places;
    MessagePictures m_pictures;
};
