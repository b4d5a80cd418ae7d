#include "main/options.h"

#include "store/Ledgerbase.h"
#include "transactions/login.h"
#include "transactions/options.h"
#include "transactions/TrRow.h"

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

void KeepRights(const char* userId, const TrRow& login) {
    namespace reply = tr0001::reply;
    SetSalesResp(userId, login.Text(reply::dealer));
    SetSecurityInfo(userId, static_cast<short>(login.Number(reply::masking)));
    const auto keep = [&](auto set, Field right) { set(userId, login.Text(right) == "1"); };
    keep(SetCallMsgQueryKind, reply::ownCallsOnly);
    keep(SetManagerLogin, reply::isManager);
    keep(SetUseReturn, reply::handBack);
    keep(SetUseLetterReservation, reply::reservedMessages);
    keep(SetUseLetterRefusal, reply::refusals);
    keep(SetUseTemplate, reply::templates);
    keep(SetUseMultiNumber, reply::severalNumbers);
    keep(SetUseCallback, reply::callbacks);
    keep(SetUseReservationCall, reply::reservedCalls);
    keep(SetUseUserItem, reply::ownCustomerFields);
    keep(SetUseCounsel, reply::counselling);
    keep(SetUseAutoLetter, reply::automaticMessages);
    keep(SetUseAutoPavlet, reply::webPagePush);
    keep(SetUseWebLink, reply::webLink);
}
