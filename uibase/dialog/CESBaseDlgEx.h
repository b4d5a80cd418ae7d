#pragma once

#include "common/palette.h"
#include "common/pixels.h"
#include "drawing/CMyImgBtn.h"
#include "drawing/CSizedBitmap.h"
#include "store/records.h"
#include "uibase/dialog/DialogForm.h"

#include <map>

// How a dialog's caption and frame look; derived dialogs change it before their window exists. A dialog inside another has neither.
struct CaptionLook {
    bool drawn = true;  // false: there is only the frame
    int height = 38;    // at 100 percent
    int border = 1;
    COLORREF colour = palette::blue;
    COLORREF frameColour = palette::blue;
    COLORREF textColour = RGB(255, 255, 255);
    UINT textFormat = DT_CENTER | DT_VCENTER | DT_SINGLELINE | DT_NOPREFIX;
    int points = 12;
    int weight = FW_SEMIBOLD;
    bool separator = false;  // a line below
};

// What a window's controls wait for: they take no keys and clicks while somebody keeps what HoldInput returned. The window can
// still be moved, and closed at once while it loads; while it saves, it closes once that is over.
enum class HoldReason { Loads, Saves };
using Hold = std::shared_ptr<void>;

// The dialog that the system's windows derive from: its own caption, frame and close button. Enter and Escape go to the focused
// control and don't accept or close it, unless m_closesByEscape. One opened with Create deletes itself with its window.
class CESBaseDlgEx : public CDialog {
public:
    explicit CESBaseDlgEx(const DialogTemplate& form, CWnd* parent = nullptr, bool withMinimize = false);
    explicit CESBaseDlgEx(const DialogForm& form, CWnd* parent = nullptr, bool withMinimize = false);

    int DoModal() override;
    BOOL PreTranslateMessage(MSG* message) override;
    virtual void CloseDialog();                        // by the close button or the window manager
    virtual bool HasUnsaved() const { return false; }  // the user is asked before it is lost; also when the program ends
    virtual const char* LossQuestion() const;
    virtual bool MayClose() { return true; }  // asks what else there is to ask
    bool AsksToClose();                       // both, of its pages too; false while it saves, or asks already
    bool WouldLose() const;                   // whether there is something unsaved in it or one of its pages
    Hold HoldInput(HoldReason reason);
    Hold CountAsUnsaved();  // while somebody keeps it, whatever HasUnsaved says: nobody knows how a save has ended
    bool HoldsInput() const;
    bool IsSaving() const;

    std::vector<CRect> PlacesToPress() const;  // buttons and choices that are shown, on the screen

    // For whichever control has the number
    void PutText(int id, const char* text) const { m_controls.at(id)->PutText(text); }
    CString TypedText(int id) const { return m_controls.at(id)->TypedText(); }
    void EnableControl(int id, bool isEnabled) const { m_controls.at(id)->Enable(isEnabled); }

    // Boxes with an OK button over the window.
    void Tell(const char* text) const;     // until it is read
    void Mention(const char* text) const;  // the user may go on working

    static const MessageTable& Table();

protected:
    BOOL OnInitDialog() override;
    void PostNcDestroy() override;
    CSize SizeAroundForm() const override;
    const MessageTable& Messages() const override { return Table(); }

    // The owner of a control that the form has made, from OnInitDialog on.
    template <class Owner>
    Owner& Control(int id) const {
        return dynamic_cast<Owner&>(*m_controls.at(id));
    }

    void AddCaptionButton(const char* name);  // beside the one that closes
    virtual void Close();
    virtual void PressCaptionButton() { ShowWindow(SW_MINIMIZE); }  // the one that AddCaptionButton has added

    void SetTitle(const CString& text);  // of a window that is open

    CString m_title;  // the form's, unless the constructor says otherwise
    CaptionLook m_caption;
    bool m_closesByEscape = false;
    _ESUserInfo m_user;  // who was the current user when the dialog was made

private:
    struct CaptionButton {
        CaptionButton(int index, const char* name);

        CMyImgSet images;
        CMyImgBtn face;
    };
    static constexpr short textGroundRow = 15;
    static constexpr int noButton = -1, closeButton = 0;

    BOOL OnEraseBkgnd(CDC& dc);
    LRESULT OnSetCursor();
    void OnEnable(WPARAM isEnabled, LPARAM);
    void OnReleased();
    CBrush* OnCtlColor(CtlColorRequest& request);
    void OnNcCalcSize(NCCALCSIZE_PARAMS& sizes);
    void OnNcPaint();
    LRESULT OnNcHitTest(CPoint screen);
    void OnNcLButtonDown(CPoint screen);
    void OnNcLButtonUp(CPoint screen);
    void OnNcMouseMove(CPoint screen);
    void OnNcMouseLeave();

    void PaintCaption(CDC& dc, int width);
    void PaintFrame(CDC& dc, const CRect& frame);
    void DrawCaptionButtons();
    void DrawCaptionButton(CDC& dc, const CaptionButton& button);
    int CaptionHeight() const { return Pixels(m_caption.height); }
    CRect CaptionButtonRect(int index) const;  // from the window's top and the client area's left
    int CaptionButtonAt(CPoint screen) const;

    bool MayAllClose();
    bool MayLoseAll();
    bool WouldLoseOwn() const;
    bool HoldsOwnInput() const;

    const DialogForm* m_form = nullptr;
    std::map<int, std::unique_ptr<ControlOwner>> m_controls;
    bool m_modal = false;
    std::vector<std::weak_ptr<void>> m_loads, m_saves, m_uncertain;  // the holds
    bool m_closesOnceSaved = false;
    bool m_isAsking = false;  // whether it may close
    bool m_tracksPointer = false;
    int m_pressed = noButton;
    int m_hovered = noButton;
    std::vector<CaptionButton> m_buttons;
    SharedFont m_captionFont;
    SharedBrush m_textGround{ESGDIGetBrush(ESGDIGetColor(textGroundRow))};
    CSizedBitmap m_captionBuffer;
};
