#include "uibase/dialog/CPictureEx.h"

#include "common/screen.h"
#include "drawing/holders.h"

namespace {

class Picture : public CWnd {
public:
    explicit Picture(const char* file) : m_picture(ESGDIGetBitmap(ImageForScreen(file))) {}

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable().On(WM_PAINT, &Picture::OnPaint);
        return table;
    }

private:
    void OnPaint() {
        CPaintDC dc(this);
        BITMAP size;
        if (!m_picture || !m_picture->GetBitmap(&size)) return;
        const CRect place = GetClientRect();
        CDC picture;
        picture.CreateCompatibleDC(&dc);
        const Selected bitmap(picture, m_picture.get());
        dc.StretchBlt(0, 0, place.Width(), place.Height(), &picture, 0, 0, size.bmWidth, size.bmHeight, SRCCOPY);
    }

    const SharedBitmap m_picture;
};

int DestroyPicture(CWnd* picture) {
    delete picture;
    return 1;
}

}  // namespace

CPictureEx::CPictureEx() : ControlOwner(DestroyPicture) {}

BOOL CPictureEx::Create(int id, CWnd* dialog, const char* file) {
    if (!PlaceToLookAt(new Picture(file), id, dialog)) return FALSE;
    static_cast<CWnd*>(*this)->ModifyStyle(0, WS_CLIPSIBLINGS);
    return TRUE;
}
