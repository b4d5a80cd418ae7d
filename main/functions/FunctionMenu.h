#pragma once

#include "main/functions/Function.h"
#include "platform/geometry.h"

class CWnd;

// Offers the functions of one place in a menu and opens the chosen one.
void ShowFunctionMenu(CESMainDlg& main, Place place, CPoint screen, const Caller& caller = {});
