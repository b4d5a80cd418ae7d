#pragma once

#include "platform/window/messages.h"

#include <functional>
#include <unordered_map>
#include <vector>

class CBrush;
class CDC;
class CWnd;

// WM_CTLCOLOR: a control is about to draw. The answer is the brush for its background; none leaves the usual colours.
struct CtlColorRequest {
    CDC* dc = nullptr;  // takes the text colour, back colour and mode
    CWnd* control = nullptr;
    UINT kind = 0;  // WM_CTLCOLOREDIT and its kin
};

// Lends a handler its typed arguments. Rooms above add their own records by specialising it.
template <class Signature>
struct HandlerCall;

// What a class of windows answers, in one table: messages by number, notifications by number and control id.
// A handler's parameters say how the message is read (see HandlerCall); the nearest class that has a row answers.
class MessageTable {
public:
    using Handler = std::function<LRESULT(CWnd& window, UINT message, WPARAM wParam, LPARAM lParam)>;

    MessageTable();
    MessageTable(const MessageTable& other);
    ~MessageTable();
    static MessageTable After(const MessageTable& base);

    template <class Method>
    MessageTable& On(UINT message, Method method) {
        return Add(message, HandlerCall<Method>::Bind(method));
    }

    // Only when wParam names this control (or timer, or transaction).
    template <class Method>
    MessageTable& On(UINT message, WPARAM id, Method method) {
        return Add(message, id, HandlerCall<Method>::Bind(method));
    }

    // Only when it happened in this column of the control: lParam is a PackCell.
    template <class Method>
    MessageTable& On(UINT message, WPARAM id, int column, Method method) {
        return Add(message, id, column, HandlerCall<Method>::Bind(method));
    }

    // WM_COMMAND of a control or a menu item.
    template <class Method>
    MessageTable& OnCommand(int id, int code, Method method) {
        return On(WM_COMMAND, static_cast<WPARAM>(MAKELONG(id, code)), method);
    }
    // WM_NOTIFY of a control.
    template <class Method>
    MessageTable& OnNotify(int id, int code, Method method) {
        return On(WM_NOTIFY, NotifyKey(static_cast<WPARAM>(id), code), method);
    }

    // A notification of the control itself, before its owner: the row keeps it from the owner.
    template <class Method>
    MessageTable& OnReflected(int code, Method method) {
        return On(WM_COMMAND | WM_REFLECT, static_cast<WPARAM>(code), method);
    }

    const Handler* Find(UINT message, WPARAM wParam, LPARAM lParam) const;

private:
    MessageTable& Add(UINT message, Handler handler);
    MessageTable& Add(UINT message, WPARAM id, Handler handler);
    MessageTable& Add(UINT message, WPARAM id, int column, Handler handler);

    struct Entry {
        Handler handler;
        int depth = 0;  // of the class that wrote it
    };
    struct Row {
        Entry any;
        std::unordered_map<WPARAM, Entry> byId;
        std::unordered_map<WPARAM, Entry> byColumn;
        const Handler* Find(WPARAM id) const;
    };
    static WPARAM NotifyKey(WPARAM id, int code) { return (id << 32) | static_cast<std::uint32_t>(code); }

    int m_depth = 0;
    std::unordered_map<UINT, Row> m_rows;  // those of the base classes too
};

#define PELTA_HANDLER(PARAMETERS, RESULT, BODY)                                                                           \
    template <class W>                                                                                                    \
    struct HandlerCall<RESULT(W::*) PARAMETERS> {                                                                         \
        static MessageTable::Handler Bind(RESULT(W::*method) PARAMETERS) {                                                \
            return [method]([[maybe_unused]] CWnd& target, [[maybe_unused]] UINT message, [[maybe_unused]] WPARAM wParam, \
                            [[maybe_unused]] LPARAM lParam) -> LRESULT {                                                  \
                W& window = static_cast<W&>(target);                                                                      \
                BODY;                                                                                                     \
            };                                                                                                            \
        }                                                                                                                 \
    };

PELTA_HANDLER((), void, (window.*method)(); return 0)
PELTA_HANDLER((), LRESULT, return (window.*method)())
PELTA_HANDLER((), BOOL, return (window.*method)())
PELTA_HANDLER((WPARAM, LPARAM), void, (window.*method)(wParam, lParam); return 0)
PELTA_HANDLER((WPARAM, LPARAM), LRESULT, return (window.*method)(wParam, lParam))
// Mouse messages: held keys and the place.
PELTA_HANDLER((UINT, CPoint), void, (window.*method)(static_cast<UINT>(wParam), CPoint(lParam)); return 0)
// A place alone, as WM_NCHITTEST and WM_CONTEXTMENU have it.
PELTA_HANDLER((CPoint), LRESULT, return (window.*method)(CPoint(lParam)))
PELTA_HANDLER((CPoint), void, (window.*method)(CPoint(lParam)); return 0)
// WM_SIZE: how, width and height. WM_MOVE and the like read the same halves.
PELTA_HANDLER((UINT, int, int), void, (window.*method)(static_cast<UINT>(wParam), GET_X_LPARAM(lParam), GET_Y_LPARAM(lParam));
              return 0)
// One number: a timer, a key.
PELTA_HANDLER((UINT), void, (window.*method)(static_cast<UINT>(wParam)); return 0)
// A device context in wParam, as WM_ERASEBKGND has it.
PELTA_HANDLER((CDC&), BOOL, return (window.*method)(*reinterpret_cast<CDC*>(wParam)))
PELTA_HANDLER((CtlColorRequest&), CBrush*,
              return reinterpret_cast<LRESULT>((window.*method)(*reinterpret_cast<CtlColorRequest*>(lParam))))
// WM_HSCROLL and WM_VSCROLL: the code and the place.
PELTA_HANDLER((int, int), void, (window.*method)(LOWORD(static_cast<LPARAM>(wParam)), HIWORD(static_cast<LPARAM>(wParam)));
              return 0)
PELTA_HANDLER((NMHDR&), LRESULT, return (window.*method)(*reinterpret_cast<NMHDR*>(lParam)))
PELTA_HANDLER((NCCALCSIZE_PARAMS&), void, (window.*method)(*reinterpret_cast<NCCALCSIZE_PARAMS*>(lParam)); return 0)
PELTA_HANDLER((WINDOWPOS&), void, (window.*method)(*reinterpret_cast<WINDOWPOS*>(lParam)); return 0)
