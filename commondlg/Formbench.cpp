#include "commondlg/Formbench.h"

#include "uibase/dialog/opendialogs.h"

void DestroyFormbench() {
    CloseOpenDialogs();
}
