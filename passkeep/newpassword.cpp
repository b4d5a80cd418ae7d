#include "passkeep/newpassword.h"

#include "passkeep/Passkeep.h"
#include "platform/system/library.h"

#include <array>

CString AskForNewPassword(int line, const CString& userId) {
    std::array<char, passkeepTextSize> id{}, password{};
    userId.Text().copy(id.data(), id.size() - 1);
    const HMODULE library = LoadLibrary("Passkeep.dll");
    const auto change = ExportOf<decltype(::ChangePassword)>(library, "ChangePassword");
    const bool isChanged = change && change(line, id.data(), password.data());
    FreeLibrary(library);
    password.back() = '\0';
    return isChanged ? password.data() : "";
}
