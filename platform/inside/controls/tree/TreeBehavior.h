#pragma once

#include "platform/inside/controls/tree/Tree.h"
#include "platform/inside/window/WindowClass.h"

// "SysTreeView32": a tree's messages, keys and mouse.
class TreeBehavior : public WindowBehavior {
public:
    LRESULT Handle(CWnd& window, UINT message, WPARAM wParam, LPARAM lParam) override;

private:
    LRESULT HandleItems(UINT message, WPARAM wParam, LPARAM lParam);  // TVM_...
    LRESULT HandleLook(UINT message, WPARAM wParam, LPARAM lParam);   // TVM_... of colours, sizes and images

    void OnPaint();
    void OnFocus(bool has);
    void OnKeyDown(int key);
    void OnChar(char byte, LPARAM half);
    void OnButtonDown(CPoint point, bool isRight);
    void OnMouseMove(CPoint point);
    bool OnButtonUp(bool isRight);  // false: the owner left it to the window's own ways
    void OnDoubleClick(CPoint point, bool isRight);
    void OnMouseWheel(int delta);

    void Click(const TreeNode* node, UINT flags);
    void MoveBy(int rows);
    void GoTo(const TreeNode* node);
    void OpenAll(HTREEITEM item);
    void SetPressed(HTREEITEM item);
    void StartDrag(CPoint point);

    static constexpr TimerId editTimer = 1;
    CWnd* m_window = nullptr;
    Tree m_tree;
    HWND m_toolTips = nullptr;

    struct Press {
        bool isHeld = false;
        bool isRight = false;
        CPoint place;
        UINT flags = 0;
        bool mayEdit = false;  // on the label of the item that was selected already
    } m_press;

    std::string m_searched;
    DWORD m_searchedAt = 0;
};
