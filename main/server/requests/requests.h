#pragma once

#include "main/server/LoginRequest.h"

// The user's options
LoginRequest BasicOptions();
LoginRequest RecordingOptions();
LoginRequest ResultQuestion();  // for the result of a call; asked with the keys that CompanyLines brings
LoginRequest WebPagePush();
LoginRequest WebLink();

// The company
LoginRequest CompanyLines();
LoginRequest ViewableLines();    // whose calls and messages the user may see
LoginRequest DesignatedLines();  // whose calls pop up at the user as well
LoginRequest CallbackLines();
LoginRequest CustomerGroups();
LoginRequest CustomerFields();
LoginRequest CounsellingTypeNames();
LoginRequest FurtherLines();  // whose calls the user receives

// Messages
LoginRequest BasicMessage(int number);
LoginRequest RefusalLine();
LoginRequest RefusedNumbers();
LoginRequest HandBackMessage();  // the one after a call is read by the telephony

// Busy lamps, where the company has them
LoginRequest PresenceMinutes();
LoginRequest PresenceReasons();
LoginRequest LampLines();
LoginRequest LampOptions();
LoginRequest LampBar();
LoginRequest SpeedDialMenu();
