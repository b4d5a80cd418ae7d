/*
 * Opens the settings dialogs for callers that need not know their classes. Each function returns
 * 1, which says nothing about what the user did in the dialog.
 */
#include "settings/Prefbay.h"

#include "settings/lines/CESCallBack.h"
#include "settings/lines/CESReceptionPopup.h"
#include "settings/lines/CESRefusalLetter.h"
#include "settings/lines/CESTurnover.h"
#include "settings/lists/CESUserItem.h"
#include "settings/messages/CESTemplate.h"
#include "settings/operator/CESAdminSetupMultiLogin.h"
#include "settings/window/CESSetupMain.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/dialog/rights.h"

int ShowSetupDlg() {
    OpenOnce<CESSetupMain>();
    return 1;
}

int ShowAdminMultiLoginSetup() {
    // For anyone else no dialog opens, and the caller still gets 1.
    if (IsOperatorStaff()) OpenDialog<CESAdminSetupMultiLogin>();
    return 1;
}

int ShowReceptionPopupDlg() {
    OpenDialog<CESReceptionPopup>();
    return 1;
}

int ShowRefusalLetterDlg() {
    OpenDialog<CESRefusalLetter>();
    return 1;
}

int ShowTurnoverDlg() {
    OpenDialog<CESTurnover>();
    return 1;
}

int ShowCallBackDlg() {
    OpenDialog<CESCallBack>();
    return 1;
}

int ShowUserItemDlg() {
    OpenDialog<CESUserItem>();
    return 1;
}

int MakeTemplateData(int number) {
    // The number is handed on as it is, so the caller has to keep to 1 or 2.
    OpenDialog<settings::CESTemplate>(number);
    return 1;
}
