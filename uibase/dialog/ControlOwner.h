#pragma once

#include "platform/controls/standard.h"

#include <memory>

// Holds a control of one of the control libraries for a dialog, over the placeholder that the dialog's template has for it.
class ControlOwner {
public:
    virtual ~ControlOwner() = default;
    operator CWnd*() const { return m_control.get(); }  // for the library's functions

    // What all kinds have in common
    virtual void PutText(const char* text) const { m_control->SetWindowText(text); }
    virtual CString TypedText() const { return m_control->GetWindowText(); }
    virtual void Enable(bool isEnabled) const { m_control->EnableWindow(isEnabled); }

protected:
    using Destroy = int (*)(CWnd* control);
    explicit ControlOwner(Destroy destroy) : m_control(nullptr, destroy) {}

    void Hold(CWnd* control) { m_control.reset(control); }  // the former one is destroyed
    // FALSE when the dialog has no such item; the control stays here without a window.
    BOOL Place(CWnd* control, int id, CWnd* dialog, DWORD style = SS_NOTIFY);
    BOOL PlaceToLookAt(CWnd* control, int id, CWnd* dialog);  // the same for one that Tab passes by

private:
    std::unique_ptr<CWnd, Destroy> m_control;
};
