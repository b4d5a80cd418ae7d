#pragma once

#include "skin/Canvas.h"

// Every bitmap of the windows' skin. A new window adds its rows to the table they belong to.
namespace skin {

std::vector<Image> CaptionButtons();
std::vector<Image> Marks();         // check boxes, radio buttons, corners of flat buttons
std::vector<Image> FieldButtons();  // inside combos, edits and the page navigator
std::vector<Image> GridIcons();
std::vector<Image> MainWindow();
std::vector<Image> PhoneWindows();
std::vector<Image> DialPad();
std::vector<Image> CallAlert();        // the pop-up of a call
std::vector<Image> BusyLamps();        // the panel of colleagues' lines and speed-dial keys
std::vector<Image> CustomerWindows();  // buttons for calls and messages, also in lists
std::vector<Image> Recordings();       // the buttons that play them
std::vector<Image> StatisticsWindow();
std::vector<Image> LoginWindow();      // and the small dialogs of the starter

}  // namespace skin
