#pragma once

#include "platform/controls/standard.h"
#include "platform/paint/gdi.h"

struct DRAWITEMSTRUCT;

// A button that looks like its pictures: at rest, pressed, pointed at.
class CMyToolBtn : public CButton {
public:
    // Image files; the button takes the first one's size.
    void SetImages(const char* normal, const char* down, const char* hover);
    void ShowCaption(CFont& font);  // beside the picture, on white

protected:
    const MessageTable& Messages() const override;

private:
    void OnDrawItem(WPARAM id, LPARAM item);
    void DrawWithCaption(const DRAWITEMSTRUCT& item, CBitmap& image) const;

    struct Look {
        CString file;
        CBitmap image;  // loaded when it is first seen
    };
    static CBitmap& ImageOf(Look& look);

    Look m_normal, m_down, m_hover;
    CFont* m_captionFont = nullptr;
    int m_pictureWidth = 0;
};
