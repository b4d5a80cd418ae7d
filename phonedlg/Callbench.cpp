#include "phonedlg/Callbench.h"

#include "uibase/dialog/opendialogs.h"

int DestroyVOVarez() {
    CloseOpenDialogs();
    return 0;
}
