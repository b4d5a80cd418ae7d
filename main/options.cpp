#include "main/options.h"

#include "store/Ledgerbase.h"
#include "transactions/options.h"

#include <cstdlib>

void KeepOptions(const _ESUserInfo& user) {
    const CString id = user.userId.Text();
    // The server leaves blank what the user has never chosen.
    const auto keepNumber = [&id](auto set, const auto& field) {
        const CString value = field.Text();
        if (!value.IsEmpty()) set(id, static_cast<short>(std::atoi(value)));
    };
    keepNumber(SetFirstScreen, user.firstScreen);
    keepNumber(SetCIDPopup, user.cidPopup);
    keepNumber(SetCIDOrderView, user.cidOrderView);
    keepNumber(SetReceptionDelayTime, user.receptionDelayTime);
    keepNumber(SetAnimationBanner, user.animationBanner);
    keepNumber(SetClientAutoPopup, user.clientAutoPopup);
    keepNumber(SetLetterPopupPosition, user.letterPopupPosition);
    keepNumber(SetLetterDelayTime, user.letterDelayTime);
    if (!user.receptionSize.Text().IsEmpty()) SetReceptionSize(id, user.receptionSize.bytes[0]);
    SetReceptionPopupPosition(id, PopupPositionCode(user.receptionPopupPosition.Text()));
}
