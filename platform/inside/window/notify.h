#pragma once

#include "platform/window/CWnd.h"

class CBrush;

// How a control speaks to its owner (private to the layer). The control's own object is asked first, with WM_REFLECT added to the
// message: a row of its table keeps the message from the owner. WindowBehavior answers NOT_REFLECTED where there is no row.
constexpr LRESULT NOT_REFLECTED = INTPTR_MIN;
LRESULT AskOwner(CWnd& control, UINT message, WPARAM wParam, LPARAM lParam);

void NotifyOwner(CWnd& control, int code);                          // WM_COMMAND
LRESULT NotifyOwner(CWnd& control, NMHDR& notification, int code);  // WM_NOTIFY; fills in the head

// Sets the context's text and back colour and gives the brush for the background; kind: WM_CTLCOLOREDIT and its kin.
const CBrush* AskColours(CWnd& control, CDC& dc, UINT kind);
