#include "passkeep/newpassword.h"

#include "passkeep/Passkeep.h"
#include "platform/system/library.h"

#include <array>

PasswordChange AskForNewPassword(int line, const CString& userId) {
    std::array<char, passkeepTextSize> id{}, former{}, password{};
    userId.Text().copy(id.data(), id.size() - 1);
    const HMODULE library = LoadLibrary("Passkeep.dll");
    const auto change = ExportOf<decltype(::ChangePassword)>(library, "ChangePassword");
    const auto getFormer = ExportOf<decltype(::GetFormerPassword)>(library, "GetFormerPassword");
    const bool isChanged = change && getFormer && change(line, id.data(), password.data());
    if (isChanged) getFormer(former.data());
    FreeLibrary(library);
    former.back() = password.back() = '\0';
    return isChanged ? PasswordChange{former.data(), password.data()} : PasswordChange();
}
