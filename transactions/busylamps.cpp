#include "transactions/busylamps.h"

#include "transactions/lines.h"
#include "transactions/TrRequest.h"

TrRequest LampOptionsRequest(const _ESUserInfo& user, const char* mode, const char* subject, HWND replyTo) {
    TrRequest request(3039, tr3039::length, replyTo);
    request.Text(tr3039::mode, mode).Text(tr3039::companyId, user.companyId.Text()).Text(tr3039::userKey, user.userKey.Text());
    request.Text(tr3039::subject, subject).Text(tr3039::userId, user.userId.Text()).Text(tr3039::zero, "0");
    return request;
}

_ESBLFList ReadLampLine(const TrRow& row) {
    _ESBLFList line;
    line.userKey = row.Text(tr9207::line::userKey);
    line.userId = row.Text(tr9207::line::userId);
    line.extensionDial = row.Text(tr9207::line::extensionDial);
    line.name = row.Text(tr9207::line::name);
    line.extension = row.Text(tr9207::line::extension);
    line.state = row.Text(tr9207::line::state);
    line.status = row.Text(tr9207::line::status);
    line.sharedCompanyId = row.Text(tr9207::line::sharedCompanyId);
    line.sequence = row.Number(tr9207::line::order);
    return line;
}

_ESDialList ReadSpeedDialKey(const TrRow& row) {
    _ESDialList key;
    key.name = row.Text(tr9208::key::name);
    key.number = row.Text(tr9208::key::number);
    key.customerKey = row.Text(tr9208::key::customerKey);
    key.position = row.Number(tr9208::key::position);
    return key;
}

_ESBLFList ReadCompanyLine(const TrRow& row) {
    _ESBLFList line;
    line.userKey = row.Text(tr9004::line::userKey);
    line.userId = row.Text(tr9004::line::userId);
    line.extensionDial = "1";
    line.name = row.Text(tr9004::line::name);
    line.extension = row.Text(tr9004::line::extension);
    return line;
}

_ESBLFList ReadSharedLine(const TrRow& row) {
    _ESBLFList line;
    line.userKey = row.Text(tr3041::reply::line::userKey);
    line.userId = row.Text(tr3041::reply::line::userId);
    line.name = row.Text(tr3041::reply::line::name);
    return line;
}
