/*
 * Starts a request with the company and mode fields, whose offsets tr6911 to tr6914 share; the
 * caller adds the rest.
 */
#include "transactions/callgroups.h"

TrRequest CallGroupsRequest(int code, int length, const CString& companyId, const char* mode, HWND replyTo) {
    TrRequest request(code, length, replyTo);
    request.Begin(tr6911::next).Text(tr6911::companyId, companyId).Text(tr6911::mode, mode);
    return request;
}
