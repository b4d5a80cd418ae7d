#pragma once

#include "platform/types.h"

// Messages that several kinds of controls exchange with the windows around them. wParam is the control's id unless told otherwise.

// To every control.
constexpr UINT WM_CONTROL_RESIZE = 0x8398;   // lParam: MAKELONG of the parent's new width and height
constexpr UINT WM_CONTROL_REPAINT = 0x82A6;  // colours may have changed

// From an edit to its parent (wParam as the edit says), and from an edit control to its owner.
constexpr UINT WM_EDIT_INPUT = 0x9282;
constexpr UINT WM_EDIT_FULL = 0x9283;
constexpr UINT WM_EDIT_KEYDOWN = 0x9284;  // wParam: the key
constexpr UINT WM_EDIT_ENTER = 0x9285;
constexpr UINT WM_EDIT_CHANGE = 0x9286;
constexpr UINT WM_EDIT_SEARCH = 0x9287;
constexpr UINT WM_EDIT_SETFOCUS = 0x9288;
constexpr UINT WM_EDIT_KILLFOCUS = 0x9289;
constexpr UINT WM_EDIT_CLEAR = 0x928A;
constexpr UINT WM_EDIT_RCLICK = 0x928B;

// From edit and combo controls to their owner.
constexpr UINT WM_FIELD_SETFOCUS = 0x8450;  // lParam: CWnd* that lost the focus, or none
constexpr UINT WM_FIELD_KILLFOCUS = 0x8451;

// From a drop target to its control. wParam: MAKELONG of the client point; lParam: COleDataObject*.
constexpr UINT WM_DRAG_DROP = 0xA55A;
constexpr UINT WM_DRAG_OVER = 0xA55B;
constexpr UINT WM_DRAG_LEAVE = 0xA55C;
