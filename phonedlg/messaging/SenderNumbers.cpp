#include "phonedlg/messaging/SenderNumbers.h"

#include "common/formatting.h"
#include "store/options/lists.h"

void ListSenderNumbers(CDropselMng& list, const CString& userId, const CString& preferred) {
    std::vector<_ESAccntMng> accounts;
    GetAccountMngList(userId, accounts);
    int own = 0;
    for (const _ESAccntMng& account : accounts) {
        const CString number = account.lineNumber.Text();
        if (number.IsEmpty()) continue;
        if (account.userId == userId) own = ComboGetCount(list);
        ComboAddString(list, number, PlainNumber(number), "");
    }
    if (ComboGetCount(list) == 0) return;
    const int place = preferred.IsEmpty() ? -1 : ComboFindString(list, 1, PlainNumber(preferred), 0);
    ComboSetCurSel(list, place < 0 ? own : place);
}

void ChooseSender(CDropselMng& list, const CString& number) {
    const CString plain = PlainNumber(number);
    if (plain.IsEmpty()) return;
    if (ComboFindString(list, 1, plain, 0) < 0) ComboAddString(list, number, plain, "");
    ComboSetCurSel(list, ComboFindString(list, 1, plain, 0));
}

CString ChosenSender(const CDropselMng& list) {
    return ComboGetCount(list) > 0 ? list.GetCurHideData() : CString();
}
