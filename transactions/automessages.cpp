#include "transactions/automessages.h"

#include "transactions/TrReply.h"

_ESAutoLetterInfo ReadAutoLetter(const TrReply& reply) {
    _ESAutoLetterInfo info;
    info.state = "1";
    info.ownerNumber = reply.Text(tr3029::ownerNumber);
    info.direction = reply.Text(tr3029::direction);
    info.moment = reply.Text(tr3029::moment);
    info.confirm = reply.Text(tr3029::confirm);
    info.missedCalls = reply.Text(tr3029::missedCalls);
    info.weekdays = reply.Text(tr3029::weekdays);
    info.from = CString::Formatted("%04d", reply.Number(tr3029::from));
    info.to = CString::Formatted("%04d", reply.Number(tr3029::to));
    info.repeatDays = reply.Text(tr3029::repeatDays);
    info.dailyLimit = reply.Text(tr3029::dailyLimit);
    info.advertisement = reply.Text(tr3029::advertisement);
    info.text = reply.Text(tr3029::text);
    info.senderNumber = reply.Text(tr3029::sender);
    info.imageCount = reply.Text(tr3029::imageCount);
    for (int i = 0; i < 3; ++i) info.images[i] = reply.Text(tr3029::firstImage.InGroup(i, tr3029::firstImage.width));
    return info;
}

_ESBLFAutoLetterInfo ReadHandBackLetter(const TrReply& reply) {
    _ESBLFAutoLetterInfo info;
    info.state = "1";
    info.ownerNumber = reply.Text(tr3045::ownerNumber);
    info.confirm = reply.Text(tr3045::confirm);
    info.weekdays = reply.Text(tr3045::weekdays);
    info.from = CString::Formatted("%04d", reply.Number(tr3045::from));
    info.to = CString::Formatted("%04d", reply.Number(tr3045::to));
    info.repeatDays = reply.Text(tr3045::repeatDays);
    info.dailyLimit = reply.Text(tr3045::dailyLimit);
    info.handBackText = reply.Text(tr3045::handBackText);
    info.receiveText = reply.Text(tr3045::receiveText);
    info.senderNumber = reply.Text(tr3045::sender);
    return info;
}
