#include "uibase/dialog/LineOwner.h"

#include "store/options/lists.h"
#include "store/users.h"

#include <algorithm>

LineOwner OwnerOf(const CString& line, const CString& knownTo) {
    std::vector<_ESAccntMng> accounts;
    GetAccountMngList(knownTo, accounts);
    for (const _ESAccntMng& account : accounts) {
        if (account.userId == line) return {account.name.Text(), account.extension.Text()};
    }
    const std::vector<CString> users = AllUserIds();
    if (std::ranges::find(users, line) == users.end()) return {};
    const _ESUserInfo user = UserWithId(line);
    return {user.name.Text(), user.lineNumber.Text()};
}
