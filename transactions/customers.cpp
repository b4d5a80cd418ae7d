#include "transactions/customers.h"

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
    std::vector<_tagESTemplate> fields(tr2012::ownValues);
    for (_tagESTemplate& field : fields) field.flag = "0";
    for (const TrRow& row : rows) {
        const int number = row.Number(tr3014::field::number);
        if (number < 1 || number > tr2012::ownValues) continue;
        _tagESTemplate& field = fields[static_cast<std::size_t>(number - 1)];
        field.flag = row.Text(tr3014::field::isUsed) == "1" ? "1" : "0";
        field.first = row.Text(tr3014::field::name);
    }
    return fields;
}
