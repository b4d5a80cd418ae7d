#include "passkeep/Passkeep.h"

#include "passkeep/NewPasswordDialog.h"

namespace {

CString former;

void Copy(const CString& password, char* target) {
    target[password.Text().copy(target, passkeepTextSize - 1)] = '\0';
}

}  // namespace

int ChangePassword(int, const char*, char* newPassword) {
    NewPasswordDialog dialog;
    if (dialog.DoModal() != IDOK) return 0;
    former = dialog.Typed().former;
    Copy(dialog.Typed().password, newPassword);
    return 1;
}

void GetFormerPassword(char* formerPassword) {
    Copy(former, formerPassword);
}
