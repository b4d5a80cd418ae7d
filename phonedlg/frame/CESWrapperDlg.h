#pragma once

#include "phonedlg/frame/CVOVarezBase.h"
#include "phonedlg/frame/ImageButtons.h"
#include "uibase/dialog/opendialogs.h"

constexpr UINT WM_WRAPPER_CLOSE = 0x8263;  // from the dialog inside

// The frame of a phone window: the phone's body with the title and the buttons above the dialog inside it.
class CESWrapperDlg : public CESBaseDlgEx {
public:
    explicit CESWrapperDlg(std::unique_ptr<CVOVarezBase> phone);

    CVOVarezBase* Phone() const { return m_phone; }
    static const MessageTable& Table();

protected:
    BOOL OnInitDialog() override;
    CSize SizeAroundForm() const override;
    const MessageTable& Messages() const override { return Table(); }

private:
    enum Button { CloseButton, PhoneBookButton, CallRecordButton };

    void StandBesideMainWindow();
    BOOL OnEraseBkgnd(CDC&) { return TRUE; }
    void OnPaint();
    void DrawBody(CDC& dc) const;
    void DrawTitle(CDC& dc) const;
    void DrawBand(CDC& dc) const;
    void DrawHomeMark(CDC& dc) const;
    LRESULT OnNcHitTest(CPoint screen);
    void OnMouseMove(UINT, CPoint point) { m_buttons.Move(point); }
    void OnMouseLeave() { m_buttons.Leave(); }
    void OnLButtonDown(UINT, CPoint point) { m_buttons.Press(point); }
    void OnLButtonUp(UINT, CPoint point);

    CVOVarezBase* m_phone;
    SharedBitmap m_body, m_homeMark;
    SharedFont m_titleFont, m_font;
    ImageButtons m_buttons{*this};
};

// Opens a phone window beside the main window. nullptr: it has closed at once.
//     OpenPhoneWindow<CVOVarezCall>(number)
template <class Phone, class... Values>
Phone* OpenPhoneWindow(Values&&... values) {
    auto phone = std::make_unique<Phone>(std::forward<Values>(values)...);
    Phone* const opened = phone.get();
    return OpenDialog<CESWrapperDlg>(std::move(phone)) ? opened : nullptr;
}

template <class Phone, class... Values>
void OpenPhoneWindowQuietly(Values&&... values) {  // the keyboard stays where the user types
    OpenDialogQuietly<CESWrapperDlg>(std::make_unique<Phone>(std::forward<Values>(values)...));
}

// The open phone windows of a kind, the oldest first.
template <class Phone>
std::vector<Phone*> AllOpenPhones() {
    std::vector<Phone*> found;
    for (const CESWrapperDlg* frame : AllOpen<CESWrapperDlg>())
        if (auto* phone = dynamic_cast<Phone*>(frame->Phone())) found.push_back(phone);
    return found;
}

template <class Phone>
Phone* FirstOpenPhone() {
    const std::vector<Phone*> found = AllOpenPhones<Phone>();
    return found.empty() ? nullptr : found.front();
}
