/*
 * Builds requests for a company's customer groups and for customers with a given number, and reads
 * the replies. The number search also looks in names, so CustomerWithNumber has to compare the
 * rows of its reply exactly.
 */
#include "transactions/customers.h"

#include "store/records.h"

TrRequest CustomerGroupsRequest(const _ESUserInfo& user, HWND replyTo) {
    TrRequest request(2001, tr2001::length, replyTo);
    request.Text(tr2001::mark, "z").Text(tr2001::kind, "1");
    request.Text(tr2001::companyId, user.companyId.Text()).Text(tr2001::userId, user.userId.Text());
    return request;
}

_ESGroupMng ReadCustomerGroup(const TrRow& row) {
    _ESGroupMng group;
    group.code = row.Text(tr2001::group::code);
    group.name = row.Text(tr2001::group::name);
    group.customers = row.Text(tr2001::group::customers);
    return group;
}

std::vector<_tagESTemplate> ReadCustomerFields(const std::vector<TrRow>& rows) {
    // Starts with five unused fields, so the result has five entries even when the reply has no
    // rows.
    std::vector<_tagESTemplate> fields(tr2012::ownValues);
    for (_tagESTemplate& field : fields) field.flag = "0";
    for (const TrRow& row : rows) {
        const int number = row.Number(tr3014::field::number);
        // Numbers count from 1: number 3 fills fields[2], while 0 or 6 would fall outside the
        // vector and is skipped. If a number comes twice, the later row wins.
        if (number < 1 || number > tr2012::ownValues) continue;
        _tagESTemplate& field = fields[number - 1];
        field.flag = row.Text(tr3014::field::isUsed) == "1" ? "1" : "0";
        field.first = row.Text(tr3014::field::name);
    }
    return fields;
}

TrRequest CustomersWithNumberRequest(const CString& companyId, const CString& number, HWND replyTo) {
    TrRequest request(2013, tr2013::length, replyTo);
    request.Text(tr2013::companyId, companyId).Text(tr2013::group, "%").Text(tr2013::searched, number);
    // The comma drops what the chained calls return and makes the local request the returned
    // value.
    return request.Number(tr2013::pageSize, 10).Number(tr2013::page, 0), request;
}

std::optional<TrRow> CustomerWithNumber(const TrReply& reply, const CString& number) {
    for (const TrRow& customer : reply.Rows(tr2013::reply::customers))
        if (customer.Text(customerrow::number) == number || customer.Text(customerrow::secondNumber) == number) return customer;
    return {};
}
