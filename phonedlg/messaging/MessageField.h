#pragma once

#include "drawing/holders.h"
#include "phonedlg/messaging/messagetext.h"
#include "store/records.h"
#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/dialog/finished.h"

#include <optional>

// The field in which a window lets its user write a message: with the advertisement's parts around the text, and below it how long
// the message is as it will be sent. The window tells it of WM_EDIT_CHANGE and draws it in WM_PAINT.
class MessageField {
public:
    struct Items {
        int text;
        int frame, counter;         // hidden items, in whose places it draws; no frame: the text has one of its own
        int advertisementMark = 0;  // the box that makes it one
    };

    MessageField(CESBaseDlgEx& window, Items items, const _ESUserInfo& sender)
        : m_window(window), m_items(items), m_sender(sender) {}

    void SetText(const CString& text);
    CString Text() const;  // as typed
    ComposedMessage Compose() const;

    void Advertise(bool isAdvertisement);
    void FollowMark();  // after a click on the advertisement's mark
    bool IsAdvertisement() const { return m_advertiser.has_value(); }
    void SetHasPictures(bool hasPictures);
    void OfferPlaceholders();

    void ShowLength() const;  // after a change
    void Draw(CDC& dc) const;

private:
    CRect PlaceOf(int item) const;
    CWnd* Field() const { return m_window.GetDlgItem(m_items.text); }
    void DrawAdvertisement(CDC& dc, const CRect& frame) const;
    void DrawLength(CDC& dc) const;

    CESBaseDlgEx& m_window;
    const Items m_items;
    const _ESUserInfo& m_sender;
    std::optional<Advertiser> m_advertiser;
    bool m_hasPictures = false;
};

FinishedControl MessageTextField();
