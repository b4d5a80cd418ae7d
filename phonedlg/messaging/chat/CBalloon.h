#pragma once

#include "platform/paint/CDC.h"

// A text in a speech bubble: the peer's at the left, the user's own at the right.
class CBalloon {
public:
    CBalloon(const CString& text, bool isFromPeer) : m_text(text), m_isFromPeer(isFromPeer) {}

    void Fit(CDC& dc, int widest);
    CSize Size() const { return m_size; }
    void Draw(CDC& dc, CPoint corner) const;

private:
    CString m_text;
    bool m_isFromPeer;
    CSize m_size;
};
