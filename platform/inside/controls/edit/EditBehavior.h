#pragma once

#include "platform/inside/controls/edit/EditField.h"
#include "platform/inside/window/WindowClass.h"

// "Edit": what an edit field does with the messages that its object leaves to it.
class EditBehavior : public WindowBehavior {
public:
    LRESULT Handle(CWnd& window, UINT message, WPARAM wParam, LPARAM lParam) override;

private:
    LRESULT HandleText(UINT message, WPARAM wParam, LPARAM lParam);  // EM_...

    void OnCreate();
    void OnPaint();
    void OnSetFocus();
    void OnKillFocus();
    LRESULT OnGetDlgCode(const MSG* key) const;
    LRESULT OnGetText(std::size_t size, char* buffer) const;
    LRESULT OnComposition(const Composition& composition);
    LRESULT OnCompositionPlace(CompositionPlace& place);
    void OnContextMenu(CPoint screen);

    void Ask(UINT command);  // by message: the field's object may copy and paste in its own way
    void OnKeyDown(int key);
    void OnChar(char byte, LPARAM half);
    void TypeCharacter(std::string character);
    void OnControlChar(char character);
    int PlaceForKey(int key, bool control);
    int PlaceInLine(int line);

    void OnLButtonDown(UINT keys, CPoint point);
    void OnLButtonDblClk(CPoint point);
    void OnMouseMove(CPoint point);
    void OnLButtonUp();
    void StopDragging();
    void OnVScroll(int how);

    CWnd* m_window = nullptr;
    EditField m_field;
    char m_firstHalf = 0;  // of a character whose second half is on its way
    bool m_isHalfMarked = false;
    int m_wishedX = -1;  // where moving up and down tries to stay
    bool m_isDragging = false;
};
