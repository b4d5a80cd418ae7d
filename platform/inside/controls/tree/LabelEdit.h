#pragma once

#include "platform/controls/standard.h"

#include <functional>

// The field in which a tree item's text is changed (private to the layer).
class LabelEdit : public CEdit {
public:
    using Ended = std::function<void(bool isKept)>;
    LabelEdit(CWnd& tree, const CRect& place, const CString& text, Ended ended);

private:
    const MessageTable& Messages() const override;
    LRESULT OnGetDlgCode();
    void OnKeyDown(UINT key);
    void OnKillFocus();

    Ended m_ended;
};
