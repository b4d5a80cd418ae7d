#include "phonedlg/frame/chosenuser.h"

#include "store/process.h"
#include "store/users.h"

std::optional<CString> ChooseUser() {
    if (!IsMultiLogin()) return GetCurrentID();
    _ESUserInfo user;
    if (!SelectUserInfo(user)) return {};
    return user.userId.Text();
}
