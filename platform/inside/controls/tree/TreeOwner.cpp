#include "platform/inside/controls/tree/TreeOwner.h"

#include "platform/inside/window/notify.h"

TVITEM TreeOwner::Describe(const TreeNode& node) {
    return {.mask = TVIF_HANDLE | TVIF_STATE | TVIF_PARAM | TVIF_IMAGE | TVIF_SELECTEDIMAGE,
            .hItem = node.handle,
            .state = node.state,
            .stateMask = ~0U,
            .iImage = node.image,
            .iSelectedImage = node.selectedImage,
            .lParam = node.data};
}

LRESULT TreeOwner::Tell(int code) {
    NMHDR notification;
    return NotifyOwner(*m_window, notification, code);
}

LRESULT TreeOwner::Tell(int code, UINT action, const TreeNode* before, const TreeNode* now, CPoint place) {
    NMTREEVIEW notification;
    notification.action = action;
    if (before) notification.itemOld = Describe(*before);
    if (now) notification.itemNew = Describe(*now);
    notification.ptDrag = place;
    return NotifyOwner(*m_window, notification, code);
}

LRESULT TreeOwner::TellKey(int key) {
    NMTVKEYDOWN notification;
    notification.wVKey = static_cast<WORD>(key);
    return NotifyOwner(*m_window, notification, TVN_KEYDOWN);
}

LRESULT TreeOwner::TellLabel(int code, const TreeNode& node, const char* text) {
    NMTVDISPINFO notification;
    notification.item = Describe(node);
    notification.item.mask |= TVIF_TEXT;
    notification.item.pszText = text;
    return NotifyOwner(*m_window, notification, code);
}

TreeOwner::Shown TreeOwner::AskAbout(const TreeNode& node, bool isSelected) {
    const int image = isSelected ? node.selectedImage : node.image;
    Shown shown{.text = node.text, .image = image, .hasChildren = node.firstChild || node.children == 1};
    NMTVDISPINFO question;
    question.item = Describe(node);
    question.item.mask = 0;
    if (node.ownerTellsText) question.item.mask |= TVIF_TEXT;
    if (image == I_IMAGECALLBACK) question.item.mask |= isSelected ? TVIF_SELECTEDIMAGE : TVIF_IMAGE;
    if (!node.firstChild && node.children == I_CHILDRENCALLBACK) question.item.mask |= TVIF_CHILDREN;
    if (!question.item.mask) return shown;

    const UINT asked = question.item.mask;
    NotifyOwner(*m_window, question, TVN_GETDISPINFO);
    if (asked & TVIF_TEXT) shown.text = question.item.pszText;
    if (image == I_IMAGECALLBACK) shown.image = isSelected ? question.item.iSelectedImage : question.item.iImage;
    if (asked & TVIF_CHILDREN) shown.hasChildren = question.item.cChildren > 0;
    return shown;
}
