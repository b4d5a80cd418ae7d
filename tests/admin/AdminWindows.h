#pragma once

#include "tests/support/LoggedInUser.h"
#include "tests/support/windows.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/opendialogs.h"

// Windows of the administration.
class AdminWindows : public testing::Test {
protected:
    ~AdminWindows() override { CloseOpenDialogs(); }
};

class StaffWindows : public AdminWindows {
protected:
    LoggedInUser user{LoggedInUser::OperatorsStaff};
};
