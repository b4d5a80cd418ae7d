#include "transactions/automessages.h"

#include "common/keys.h"
#include "transactions/TrReply.h"

_ESAutoLetterInfo ReadAutoLetter(const TrRow& settings) {
    _ESAutoLetterInfo info;
    info.state = AutoMessages::InUse;
    info.ownerNumber = settings.Text(tr3029::ownerNumber);
    info.direction = settings.Meaning(tr3029::direction);
    info.moment = settings.Meaning(tr3029::moment);
    info.confirm = settings.Meaning(tr3029::confirm);
    info.missedCalls = settings.Meaning(tr3029::missedCalls);
    info.weekdays = settings.Text(tr3029::weekdays);
    info.from = CString::Formatted("%04d", settings.Number(tr3029::from));
    info.to = CString::Formatted("%04d", settings.Number(tr3029::to));
    info.repeatDays = settings.Text(tr3029::repeatDays);
    info.dailyLimit = settings.Text(tr3029::dailyLimit);
    info.advertisement = settings.Meaning(tr3029::advertisement);
    info.text = settings.Text(tr3029::text);
    info.senderNumber = settings.Text(tr3029::sender);
    info.imageCount = settings.Text(tr3029::imageCount);
    for (int i = 0; i < 3; ++i) info.images[i] = settings.Text(tr3029::firstImage.InGroup(i, tr3029::firstImage.width));
    return info;
}

_ESBLFAutoLetterInfo ReadHandBackLetter(const TrRow& settings) {
    _ESBLFAutoLetterInfo info;
    info.state = AutoMessages::InUse;
    info.ownerNumber = settings.Text(tr3045::ownerNumber);
    info.confirm = settings.Meaning(tr3045::confirm);
    info.weekdays = settings.Text(tr3045::weekdays);
    info.from = CString::Formatted("%04d", settings.Number(tr3045::from));
    info.to = CString::Formatted("%04d", settings.Number(tr3045::to));
    info.repeatDays = settings.Text(tr3045::repeatDays);
    info.dailyLimit = settings.Text(tr3045::dailyLimit);
    info.handBackText = settings.Text(tr3045::handBackText);
    info.receiveText = settings.Text(tr3045::receiveText);
    info.senderNumber = settings.Text(tr3045::sender);
    return info;
}

bool HasAutoMessages(const TrReply& reply, const CString& userKey) {
    const bool isNobodys = reply.Text(tr3029::ownerNumber).IsEmpty() && !SameKey(reply.Text(tr3029::userKey), userKey);
    return !reply.Failed() && !isNobodys;
}
