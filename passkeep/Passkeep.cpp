#include "passkeep/Passkeep.h"

#include "passkeep/NewPasswordDialog.h"

int ChangePassword(int, const char*, char* newPassword) {
    NewPasswordDialog dialog;
    if (dialog.DoModal() != IDOK) return 0;
    const std::string& password = dialog.Password().Text();
    newPassword[password.copy(newPassword, passkeepTextSize - 1)] = '\0';
    return 1;
}
