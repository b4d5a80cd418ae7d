#pragma once

#include "outside/operator/Exchange.h"

// A message is paid for when it is kept, also for later; one that never goes out gives its points back.

int PointsFor(const CString& kind);                     // hundredths
bool Pay(Company& company, const Entry& message);       // false: there are too few
void GiveBack(Company& company, const Entry& message);  // to the sender's company

// What the recipient's values make of a text.
CString TextFor(Company& company, const Entry& message, CString text);

// It goes out now; a line of the operator's own receives it at once.
std::vector<Push> SendNow(Company& company, Entry& message);
std::vector<Push> SendDueMessages(Company& company);
bool WaitsForMessages(Company& company);

// Somebody writes to a line; without one to all of the first company.
std::vector<Push> Receive(Company& company, const Entry& sent);

bool MaySeeMessage(Company& company, const CString& userId, const Entry& message);
