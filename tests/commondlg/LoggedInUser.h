#pragma once

#include "tests/support/LoggedInUser.h"
