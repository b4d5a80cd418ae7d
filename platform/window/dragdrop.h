#pragma once

#include "platform/system/clipboard.h"
#include "platform/window/CWnd.h"

#include <any>
#include <map>

using DROPEFFECT = DWORD;
constexpr DROPEFFECT DROPEFFECT_NONE = 0, DROPEFFECT_COPY = 1, DROPEFFECT_MOVE = 2;

// What is dragged from one of this program's windows to another: one value for each clipboard format; text is a CString.
class COleDataObject {
public:
    template <class Value>
    void Offer(UINT format, Value value) {
        m_values[format] = std::move(value);
    }
    // The value of a format; none when it isn't offered or is of another type.
    template <class Value>
    const Value* Read(UINT format) const {
        auto found = m_values.find(format);
        return found == m_values.end() ? nullptr : std::any_cast<Value>(&found->second);
    }

private:
    std::map<UINT, std::any> m_values;
};

// Makes a window, with the children that aren't targets of their own, a place to drop things on. Points are its client's.
class COleDropTarget {
public:
    COleDropTarget() = default;
    virtual ~COleDropTarget();
    COleDropTarget(const COleDropTarget&) = delete;
    COleDropTarget& operator=(const COleDropTarget&) = delete;

    BOOL Register(CWnd* window);
    void Revoke();

    virtual DROPEFFECT OnDragEnter(CWnd* window, COleDataObject* data, DWORD keyState, CPoint point);
    virtual DROPEFFECT OnDragOver(CWnd* window, COleDataObject* data, DWORD keyState, CPoint point);
    virtual BOOL OnDrop(CWnd* window, COleDataObject* data, DROPEFFECT effect, CPoint point);
    virtual void OnDragLeave(CWnd* window);

private:
    HWND m_window = nullptr;
};

// Runs until the button is released or Escape is pressed; what the target made of it. Nothing starts before the pointer has left
// the start rectangle (screen coordinates), if one is given.
DROPEFFECT DoDragDrop(CWnd& source, COleDataObject& data, DROPEFFECT allowed, const RECT* start = nullptr);
