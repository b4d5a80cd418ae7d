#pragma once

#include "phonedlg/messaging/automatic/DueMessage.h"

int SendDueMessage(DueMessage due);  // at once, or once the user has confirmed it
void EndSilentSends();
