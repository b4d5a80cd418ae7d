#include "phonedlg/frame/chosenuser.h"

#include "store/Ledgerbase.h"

std::optional<CString> ChooseUser() {
    if (!IsMultiLogin()) return GetCurrentID();
    _ESUserInfo user;
    if (!SelectUserInfo(user)) return {};
    return user.userId.Text();
}
