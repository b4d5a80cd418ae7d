#pragma once

#include "platform/inside/controls/tree/TreeNodes.h"

// What a tree tells and asks its owner (private to the layer). Any of these may come back to the tree: items are found anew after
// it.
class TreeOwner {
public:
    void Attach(CWnd& window) { m_window = &window; }

    LRESULT Tell(int code);  // NM_...
    LRESULT Tell(int code, UINT action, const TreeNode* before, const TreeNode* now, CPoint place = {});
    LRESULT TellKey(int key);
    LRESULT TellLabel(int code, const TreeNode& node, const char* text);

    // What an item shows, asked of the owner where it keeps that itself.
    struct Shown {
        CString text;
        int image = 0;
        bool hasChildren = false;
    };
    Shown AskAbout(const TreeNode& node, bool isSelected);

    static TVITEM Describe(const TreeNode& node);

private:
    CWnd* m_window = nullptr;
};
