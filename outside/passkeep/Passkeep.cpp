#include "outside/passkeep/Passkeep.h"

#include "outside/passkeep/NewPasswordDialog.h"

int ChangePassword(int, const char*, char* newPassword) {
    NewPasswordDialog dialog;
    if (dialog.DoModal() != IDOK) return 0;
    const std::string& password = dialog.Password().Text();
    newPassword[password.copy(newPassword, passkeepTextSize - 1)] = '\0';
    return 1;
}
