#pragma once

#include "platform/system/library.h"

// What shows pages, loaded when it is first asked for. None: it isn't there, or its engine would end the program, as it does for root.
HMODULE WebLibrary();
