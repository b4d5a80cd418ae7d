#pragma once

#include "store/records.h"
#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"

#include <optional>

namespace tr2001 {  // the company's groups of customers
constexpr int length = 232;
constexpr NextBlock next{{130, 4}, NextBlock::More::IfOne};
constexpr Field mark{129, 1};  // always 'z'
constexpr Field companyId{180, 11}, userId{191, 40}, kind{231, 1};
constexpr RowBlock groups{{180, 3}, 183, 40};
namespace group {
constexpr Field code{0, 5}, name{5, 30}, customers{35, 5};
}
}  // namespace tr2001

TrRequest CustomerGroupsRequest(const _ESUserInfo& user, HWND replyTo);
_ESGroupMng ReadCustomerGroup(const TrRow& row);

namespace tr2002 {  // groups saved
constexpr int length = 184;
constexpr Field companyId{130, 11}, userId{141, 40};
constexpr RowBlock groups{{181, 3}, 184, 35, 111};
namespace group {
constexpr Field code{0, 5}, name{5, 30};
}
}  // namespace tr2002

namespace tr2003 {  // groups deleted; as tr2002, with their codes alone
constexpr RowBlock groups{{181, 3}, 184, 5, 782};
}

namespace tr2012 {  // a customer read, saved or deleted; the reply has the same fields
constexpr int length = 4977;
constexpr Field modeNumber = trheader::tag;  // the mode again, as three digits
constexpr Field mode{130, 1};                // '1' read, '2' save, '3' delete
constexpr Field customerKey{131, 20}, companyId{151, 11}, name{162, 80}, mobile{242, 20}, phone{262, 20}, fax{282, 20};
constexpr Field department{302, 40}, title{342, 40}, email{382, 80}, group{462, 5}, address1{467, 10}, address2{477, 200};
constexpr Field address3{677, 100}, companyName{777, 100}, memo{877, 4000}, firstOwnValue{4877, 20};
constexpr int ownValues = 5;
namespace reply {
constexpr int length = 5006;
constexpr Field found{151, 11};  // 0: no such customer
constexpr Field registeredDate{4977, 8}, registeredTime{4985, 6}, refusesMessages{4991, 1}, refusalDate{4992, 8},
    refusalTime{5000, 6};
}  // namespace reply
}  // namespace tr2012

namespace tr2017 {  // many customers at once; the reply has no data
constexpr int length = 144;
constexpr int longest = 3072;
constexpr Field companyId{130, 11}, count{141, 3};
struct Text {
    int place, longest;  // among the texts of a customer, each ended by a zero; the most bytes
};
constexpr Text name{0, 80}, mobile{1, 20}, phone{2, 20}, fax{3, 20}, department{4, 40}, title{5, 40}, email{6, 80}, group{7, 40},
    postcode{8, 10}, address{9, 200}, companyName{10, 100}, memo{11, 1000};
constexpr int texts = 12;
}  // namespace tr2017

namespace tr1002 {  // after a customer was saved or deleted; the reply has no data
constexpr int length = 141;
constexpr Field companyId{130, 11};
}  // namespace tr1002

namespace tr2016 {  // a customer's further numbers; the reply has the same fields
constexpr int length = 158;
constexpr Field companyId{130, 11}, customerKey{141, 11};
constexpr Field mode{152, 1};  // '0' list, '1' save, '2' delete
constexpr RowBlock numbers{{153, 5}, 158, 60};
namespace number {
constexpr Field number{0, 20}, label{20, 40};
}
}  // namespace tr2016

namespace tr2013 {  // a page of the company's customers
constexpr int length = 211;
constexpr Field companyId{130, 11};
constexpr Field group{141, 5};                   // its code, or '%' for all
constexpr Field searched{146, 40};               // in names and numbers
constexpr Field pageSize{187, 3}, page{190, 5};  // from 0
namespace reply {
constexpr int length = 212;
constexpr Field total{202, 5};
constexpr RowBlock customers{{207, 5}, 212, 411};
}  // namespace reply
}  // namespace tr2013

namespace tr2018 {  // all customers of a search, in blocks that follow unasked
constexpr int length = 206;
constexpr Field companyId{130, 11}, group{141, 5}, searched{146, 40}, pageSize{187, 3};
namespace reply {
constexpr int length = 207;
constexpr RowBlock customers{{202, 5}, 207, 411};
}  // namespace reply
}  // namespace tr2018

namespace customerrow {  // of tr2013 and its kin
constexpr Field key{0, 11}, name{11, 40}, group{51, 40}, number{91, 20}, secondNumber{111, 20};
constexpr Field email{131, 80}, company{211, 20}, department{231, 40}, title{271, 40}, firstOwnValue{311, 20};
}  // namespace customerrow

// Whether the company has a customer with this very number already.
TrRequest CustomersWithNumberRequest(const CString& companyId, const CString& number, HWND replyTo);
std::optional<TrRow> CustomerWithNumber(const TrReply& reply, const CString& number);

namespace tr3014 {  // the customer fields that the company names itself
constexpr int length = 237;
constexpr Field companyId{180, 11}, userId{191, 40};
constexpr Field mode{231, 1};  // '0' read, '1' save
constexpr RowBlock savedFields{{232, 5}, 237, 38};
namespace reply {
constexpr int length = 186;
constexpr Field mode{180, 1};
constexpr RowBlock fields{{181, 5}, 186, 38};
}  // namespace reply
namespace field {
constexpr Field key{0, 11}, number{11, 6}, name{17, 20}, isUsed{37, 1}, all{0, 38};
}
}  // namespace tr3014

// All five, those without a name too: whether they are used, and what the company calls them.
std::vector<_tagESTemplate> ReadCustomerFields(const std::vector<TrRow>& rows);
