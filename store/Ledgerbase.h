#pragma once

// What the process knows about who is logged in: all of the store. Whoever needs a part includes its header.

#include "store/automatic.h"
#include "store/numbers.h"
#include "store/options/alerts.h"
#include "store/options/keeping.h"
#include "store/options/lamps.h"
#include "store/options/lists.h"
#include "store/options/messages.h"
#include "store/options/recording.h"
#include "store/options/services.h"
#include "store/options/windows.h"
#include "store/paths.h"
#include "store/process.h"
#include "store/users.h"
