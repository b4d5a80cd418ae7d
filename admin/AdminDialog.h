#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// The windows of the administration look alike: a broader frame, and a line below the caption.
class AdminDialog : public CESBaseDlgEx {
protected:
    explicit AdminDialog(const DialogForm& form, CWnd* parent = nullptr, bool withMinimize = false)
        : CESBaseDlgEx(form, parent, withMinimize) {
        m_caption.height = 40;
        m_caption.border = 2;
        m_caption.points = 11;
        m_caption.separator = true;
    }

    BOOL OnInitDialog() override {
        CESBaseDlgEx::OnInitDialog();
        if (m_parent) CenterWindow(m_parent);
        return TRUE;
    }
};
