#include "telephony/alert/naming.h"

#include "common/formatting.h"
#include "store/Ledgerbase.h"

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

CString TitleOf(const CString& line, const CString& knownTo) {
    enum Title { Extension, Name, ExtensionAndName, NameAndExtension };
    const LineOwner owner = OwnerOf(line, knownTo);
    CString number = line;
    FormatPhoneNumber(number);
    if (!owner.extension.IsEmpty()) number = owner.extension;
    if (owner.name.IsEmpty()) return number;
    switch (GetPopupTitle(GetMainID())) {
        case Name: return owner.name;
        case ExtensionAndName: return number + " " + owner.name;
        case NameAndExtension: return owner.name + " " + number;
        default: return number;
    }
}
