#include "transactions/lines.h"

#include "store/records.h"

TrRequest CompanyUsersRequest(const _ESUserInfo& user, HWND replyTo) {
    TrRequest request(2004, tr2004::length, replyTo);
    request.Text(tr2004::companyId, user.companyId.Text()).Text(tr2004::userId, user.userId.Text());
    return request;
}

_ESAccntMng ReadCompanyUser(const TrRow& row) {
    _ESAccntMng account;
    account.userKey = row.Text(tr2004::user::userKey);
    account.name = row.Text(tr2004::user::name);
    account.userId = row.Text(tr2004::user::userId);
    account.extension = row.Text(tr2004::user::extension);
    account.lineNumber = row.Text(tr2004::user::line);
    return account;
}

TrRequest CompanyLinesRequest(const CString& userKey, const CString& companyId, HWND replyTo) {
    TrRequest request(9004, tr9004::length, replyTo);
    request.Text(tr9004::userKey, userKey).Text(tr9004::companyId, companyId);
    return request;
}

_tagESTemplate ReadDesignatedLine(const TrRow& row) {
    _tagESTemplate line;
    line.first = row.Text(tr2008::line::name);
    line.second = row.Text(tr2008::line::userId);
    line.third = row.Text(tr2008::line::userKey);
    return line;
}
