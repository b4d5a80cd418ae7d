#pragma once

#include "platform/paint/CDC.h"
#include "platform/window/CWnd.h"
#include "transactions/TrReply.h"

// The operator's picture at the foot of the main window, where an installation has one. It may move, and leads to a web page.
class Banner : public CWnd {
public:
    bool Open(CWnd& dialog, const char* file);  // false: there is no such picture
    CSize Size() const;
    void Animate(bool moves);
    const CString& Address() const { return m_address; }
    void AskForAddress();  // the operator's server, which keeps it

protected:
    const MessageTable& Messages() const override;

private:
    void OnPaint();
    void OnNextFrame();
    void OnClick();
    void OnAddress(const TrReply& reply);
    LRESULT OnSetCursor();

    std::vector<PictureFrame> m_frames;
    std::size_t m_shown = 0;
    CString m_address;
};
