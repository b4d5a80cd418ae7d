/*
 * Builds the requests that read a company's counselling types and what it calls them, and turns a
 * row of the tr6918 reply into a record.
 */
#include "transactions/counselling.h"

#include "store/records.h"

TrRequest CounsellingTypesRequest(const CString& companyId, HWND replyTo) {
    TrRequest request(6918, tr6918::length, replyTo);
    request.Text(tr6918::companyId, companyId).Text(tr6918::mode, "1").Text(tr6918::group, "7");
    return request;
}

TrRequest CounsellingNameRequest(const _ESUserInfo& user, HWND replyTo) {
    TrRequest request(6921, tr6921::length, replyTo);
    request.Text(tr6921::mode, "1").Text(tr6921::companyId, user.companyId.Text()).Text(tr6921::userKey, user.userKey.Text());
    request.Text(tr6921::item, "1");
    return request;
}

// The row's isUsed is not carried over, so a caller that must leave out types kept for older calls
// has to read it from the row itself.
_ESResultMng ReadCounsellingType(const TrRow& row) {
    _ESResultMng type;
    type.sequence = row.Text(tr6918::type::sequence);
    type.code = row.Text(tr6918::type::code);
    type.name = row.Text(tr6918::type::name);
    return type;
}
