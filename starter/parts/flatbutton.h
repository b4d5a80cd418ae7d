#pragma once

struct DRAWITEMSTRUCT;

// The push button of the starter's dialogs, as flat as those of the main program.
void DrawFlatButton(const DRAWITEMSTRUCT& item);
