#include "transactions/callbacks.h"

#include "store/records.h"

TrRequest FurtherLinesRequest(const _ESUserInfo& user, HWND replyTo) {
    TrRequest request(3012, tr3012::length, replyTo);
    request.Text(tr3012::userKey, user.userKey.Text()).Text(tr3012::companyId, user.companyId.Text());
    request.Text(tr3012::userId, user.userId.Text()).Text(tr3012::mode, "0");
    return request;
}

_tagESTemplate ReadFurtherLine(const TrRow& row) {
    _tagESTemplate line;
    line.first = row.Text(tr3012::line::number);
    line.second = row.Text(tr3012::line::password);
    line.third = row.Text(tr3012::line::name);
    return line;
}
