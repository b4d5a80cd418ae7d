#pragma once

#include "platform/controls/standard.h"

#include <functional>
#include <utility>

// The field in which a tree item's text is changed (private to the layer).
class LabelEdit : public CEdit {
public:
    using Ended = std::function<void(bool isKept)>;
    explicit LabelEdit(Ended ended) : m_ended(std::move(ended)) {}
    void Open(CWnd& tree, const CRect& place, const CString& text);  // may end at once, when the focus can't come

private:
    void PostNcDestroy() override { delete this; }
    const MessageTable& Messages() const override;
    LRESULT OnGetDlgCode();
    void OnKeyDown(UINT key);
    void OnKillFocus();

    Ended m_ended;
};
