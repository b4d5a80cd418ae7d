#include "main/options.h"

#include "store/options/recording.h"
#include "store/options/services.h"
#include "store/options/windows.h"
#include "transactions/login.h"
#include "transactions/TrRow.h"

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
