#pragma once

#include "uibase/requests/AbsenceReasons.h"

class CESMainDlg;

// Whether the user is at work, as colleagues see it on their busy lamps.

constexpr int atWork = 1, away = 10;  // away: nobody has touched the computer for a while

// Those of the company; none: the usual ones.
void SetAbsenceReasons(std::vector<AbsenceReason> reasons);  // being at work is always among them
const std::vector<AbsenceReason>& AbsenceReasons();

void ReportPresence(int number);    // to the server
void NoteWhetherAway(bool isAway);  // since nobody touches the computer; the lamps have reported it
int Presence();

// status: what the server has. It may still be from a program that ended without a word; a user who is at the computer isn't away.
void TakePresence(const CString& status);
