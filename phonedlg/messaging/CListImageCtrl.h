#pragma once

#include "phonedlg/messaging/pictures.h"
#include "platform/paint/gdi.h"
#include "platform/window/CWnd.h"

// Shows a message's pictures beside each other, with the names of their files. Takes the place of a dialog's item.
class CListImageCtrl : public CWnd {
public:
    void Show(const MessagePictures& pictures);

protected:
    const MessageTable& Messages() const override;

private:
    struct Thumbnail {
        CBitmap picture;
        CString name;
    };
    void OnPaint();
    void Draw(CDC& dc, const Thumbnail& thumbnail, int left) const;

    std::vector<Thumbnail> m_thumbnails;
};
