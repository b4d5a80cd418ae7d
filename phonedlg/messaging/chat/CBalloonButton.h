#pragma once

#include "phonedlg/messaging/pictures.h"
#include "platform/paint/CDC.h"

// A picture of a conversation, small in a frame with its name; a click opens it.
class CBalloonButton {
public:
    enum State { Normal, Hovered, Pressed };

    explicit CBalloonButton(const MessagePicture& picture) : m_picture(picture) {}

    static CSize Size();
    void Draw(CDC& dc, CPoint corner, State state) const;

private:
    void DrawThumbnail(CDC& dc, const CRect& box) const;

    MessagePicture m_picture;
    mutable CBitmap m_thumbnail;  // read when it is first seen
    mutable bool m_isRead = false;
};
