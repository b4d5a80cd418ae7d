/*
 * Shows, saves, deletes, searches and imports a company's customers, with their groups, further
 * numbers and the company's own fields. A call belongs to a customer either by the key written
 * into it or by its number, which CustomerIndex looks up. Customer and FurtherNumbers therefore
 * have KeepCallsOf write the key into his calls before they change his numbers. Both searches
 * share SearchedCustomers and FillCustomerRow, and differ in how they divide the rows. The helpers
 * that add customers or groups leave saving to their callers.
 */
#include "transactions/customers.h"

#include "common/formatting.h"
#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "outside/operator/CustomerIndex.h"
#include "outside/operator/forms.h"

#include <algorithm>
#include <array>

namespace {

// Used in both directions, to store a request and to fill the reply, so a field added here is
// saved and shown.
const FieldColumns customerCard{
    {tr2012::name, "name"},        {tr2012::mobile, "mobile"},         {tr2012::phone, "phone"},
    {tr2012::fax, "fax"},          {tr2012::department, "department"}, {tr2012::title, "title"},
    {tr2012::email, "email"},      {tr2012::group, "group"},           {tr2012::address1, "postcode"},
    {tr2012::address2, "address"}, {tr2012::address3, "address-rest"}, {tr2012::companyName, "company"},
    {tr2012::memo, "memo"},
};

const FieldColumns furtherNumber{
    {tr2016::number::number, "number"},
    {tr2016::number::label, "label"},
};
// The plain columns of a row in both searches. FillCustomerRow adds the group's name and the own
// values, which need more than a copy.
const FieldColumns listedCustomer{
    {customerrow::key, "key"},
    {customerrow::name, "name"},
    {customerrow::number, "mobile"},
    {customerrow::secondNumber, "phone"},
    {customerrow::email, "email"},
    {customerrow::company, "company"},
    {customerrow::department, "department"},
    {customerrow::title, "title"},
};

// As tr2017 sends them.
constexpr const char* importedColumns[] = {"name",  "mobile", "phone",    "fax",     "department", "title",
                                           "email", "group",  "postcode", "address", "company",    "memo"};
// Text i of each imported customer goes into column i, so the order matters as much as the count,
// and only the count is checked here.
static_assert(std::size(importedColumns) == tr2017::texts);
// The index of "group" in importedColumns; it has to move with that entry.
constexpr std::size_t groupText = 7;

// The reference is to the entry in the table, so what the caller sets on it is kept with the next
// Save. With 12 as the next number the key is 00000000012.
Entry& AddCustomer(Exchange& exchange) {
    Table& customers = exchange.company["customers"];
    Entry& customer = customers.FindOrAdd("key", CString::Formatted("%011d", customers.NextNumber("key")));
    customer.Set("owner", exchange.OwnCompany());
    customer.Set("registered", Now("%Y%m%d%H%M%S"));
    return customer;
}

// Values are counted from 0 but columns from 1: value 0 is stored in "own-1".
std::string OwnColumn(int value) {
    return "own-" + std::to_string(value + 1);
}

TrRecord Groups(Exchange& exchange) {
    // The customers are fetched once and counted again for each group. They hold the code of their
    // group, not its name.
    const auto customers = exchange.Own("customers");
    const auto fill = [&](TrWriter& row, const Entry& group) {
        row.Text(tr2001::group::code, group.Text("code")).Text(tr2001::group::name, group.Text("name"));
        const auto isIn = [&](const Entry* customer) { return SameText(customer->Text("group"), group.Text("code")); };
        row.Number(tr2001::group::customers, static_cast<double>(std::ranges::count_if(customers, isIn)));
    };
    return exchange.List(tr2001::groups.first, tr2001::next, tr2001::groups, exchange.Own("groups"), fill);
}

// With the calls and all else that is known of the customer.
void Forget(Company& company, const CString& key) {
    // The callers pass the key of a customer they have found, and that isn't checked again here.
    // The order matters: the index recognizes his calls by his numbers and his entry, so the calls
    // go first and the entry last. Until then customer has to stay a valid pointer.
    const Entry* customer = company["customers"].Find("key", key);
    const CustomerIndex customers(company);
    std::erase_if(company["calls"].entries,
                  [&](const Entry& call) { return customers.Of(call, OwnerOf(company, "calls", call)) == customer; });
    company["customer-numbers"].Remove("customer", key);
    company["customers"].Remove("key", key);
    company.Save();
}

// His calls, and his wishes to be called back, stay his when his numbers change.
void KeepCallsOf(Company& company, const Entry& customer) {
    // Has to run while the old numbers are still stored. Afterwards a call of customer 00000000012
    // carries that key, and is still his when the number it came from is no longer.
    std::vector<CString> numbers{customer.Text("mobile"), customer.Text("phone")};
    for (const Entry* further : Matching(company["customer-numbers"], "customer", customer.Text("key")))
        numbers.push_back(further->Text("number"));
    // The index is compared by address, so customer has to be the entry in the table and not a
    // copy.
    const CustomerIndex customers(company);
    for (const char* table : {"calls", "callbacks"})
        for (Entry& call : company[table].entries) {
            const CString number = call.Text("number");
            const bool hasHisNumber = std::ranges::find(numbers, number) != numbers.end();
            // A call that already names a customer keeps him. If several customers share the
            // number, the index decides, and only calls it gives to this one are marked.
            if (hasHisNumber && call.Text("customer").IsEmpty() &&
                customers.WithNumber(number, OwnerOf(company, table, call)) == &customer)
                call.Set("customer", customer.Text("key"));
        }
}

bool IsSearched(const TrRow& request, const Entry& customer) {
    const CString group = request.Text(tr2013::group), searched = request.Text(tr2013::searched);
    // An empty group and "%" both stand for all groups.
    if (!group.IsEmpty() && group != "%" && !SameText(customer.Text("group"), group)) return false;
    // One column that contains the searched text anywhere is enough.
    return std::ranges::any_of(std::array{"name", "company", "mobile", "phone"},
                               [&](const char* column) { return customer.Text(column).Find(searched) >= 0; });
}

void FillCustomerRow(Exchange& exchange, TrWriter& row, const Entry& customer) {
    Fill(row, listedCustomer, customer);
    // The entry holds the group's code but the row shows its name. If the code is empty or its
    // group is gone, the field isn't written.
    if (const Entry* group = exchange.FindOwn("groups", "code", customer.Text("group")))
        row.Text(customerrow::group, group->Text("name"));
    for (int i = 0; i < tr2012::ownValues; ++i)
        row.Text(customerrow::firstOwnValue.InGroup(i, customerrow::firstOwnValue.width), customer.Text(OwnColumn(i)));
}

// Reads the group and the searched text at the places of tr2013, also when WholeSearch calls it
// for 2018, so both requests have to keep them there.
std::vector<const Entry*> SearchedCustomers(Exchange& exchange) {
    std::vector<const Entry*> customers = exchange.Own("customers");
    std::erase_if(customers, [&](const Entry* customer) { return !IsSearched(exchange.request, *customer); });
    // The sort is stable, so customers with equal names stay in table order. Each page request
    // searches and sorts anew, and pages would overlap if that order could vary.
    std::ranges::stable_sort(customers, {}, [](const Entry* customer) { return customer->Text("name").Text(); });
    return customers;
}

TrRecord CustomerPage(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const std::vector<const Entry*> customers = SearchedCustomers(exchange);

    TrRecord reply = exchange.Reply(tr2013::reply::length);
    // The total counts all customers found, not just those on this page.
    reply.Number(tr2013::reply::total, static_cast<double>(customers.size())).Number(tr2013::reply::customers.count, 0);
    for (const Entry* customer : PageOf(customers, request.Number(tr2013::page), request.Number(tr2013::pageSize))) {
        TrWriter row = reply.AddRow(tr2013::reply::customers);
        FillCustomerRow(exchange, row, *customer);
    }
    return reply;
}

// Divides the result into as many blocks as it needs. Full blocks go to exchange.blocks, and the
// last one is returned. If a block had room for 100 rows, 250 customers would give two full blocks
// and a returned one with 50.
TrRecord WholeSearch(Exchange& exchange) {
    const auto begin = [&] {
        TrRecord block = exchange.Reply(tr2018::reply::length);
        // Each block starts as one that is followed by another; only the last is changed to "0" at
        // the end.
        block.Text(trheader::more, "1").Number(tr2018::reply::customers.count, 0);
        return block;
    };
    TrRecord block = begin();
    for (const Entry* customer : SearchedCustomers(exchange)) {
        // Room is checked before a row is added, so a new block is begun only when there is a
        // customer to put in it. An empty search still returns one block without rows.
        if (!block.HasRoom(tr2018::reply::customers)) {
            exchange.blocks.push_back(block);
            block = begin();
        }
        TrWriter row = block.AddRow(tr2018::reply::customers);
        FillCustomerRow(exchange, row, *customer);
    }
    return block.Text(trheader::more, "0"), block;
}

// Mode 2 saves, 3 deletes, and otherwise the customer is only shown. When showing or deleting, an
// unknown key isn't refused: the reply then carries just the mode and the key asked for.
TrRecord Customer(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const CString mode = request.Text(tr2012::mode);
    Entry* customer = exchange.FindOwn("customers", "key", request.Text(tr2012::customerKey));

    TrRecord reply = exchange.Reply(tr2012::reply::length);
    reply.Number(tr2012::modeNumber, std::atoi(mode))
        .Text(tr2012::mode, mode)
        .Text(tr2012::customerKey, request.Text(tr2012::customerKey));
    const bool isDeletion = mode == "3";
    if (isDeletion && customer && !WritesOtherForm("saves")) {  // else his record comes with the answer
        Forget(exchange.company, customer->Text("key"));
        return reply;
    }
    if (mode == "2") {
        if (request.Text(tr2012::name).IsEmpty()) return exchange.Refuse(422, "이름이 없는 고객은 저장할 수 없습니다.");
        // An empty key asks for a new customer, while a key that isn't found is refused before
        // anything is added.
        if (!customer && !request.Text(tr2012::customerKey).IsEmpty()) return exchange.RefuseMissing("고객을");
        // Comes before Store, which overwrites the mobile and phone numbers that KeepCallsOf
        // reads.
        if (customer)
            KeepCallsOf(exchange.company, *customer);
        else
            customer = &AddCustomer(exchange);
        Store(*customer, customerCard, request);
        for (int i = 0; i < tr2012::ownValues; ++i) {
            customer->Set(OwnColumn(i), request.Text(tr2012::firstOwnValue.InGroup(i, tr2012::firstOwnValue.width)));
        }
        exchange.company.Save();
    }
    if (!customer) return reply;

    Fill(reply, customerCard, *customer);
    for (int i = 0; i < tr2012::ownValues; ++i) {
        reply.Text(tr2012::firstOwnValue.InGroup(i, tr2012::firstOwnValue.width), customer->Text(OwnColumn(i)));
    }
    const CString registered = customer->Text("registered");
    // Replaces the key copied from the request, which is empty for a new customer, so the reply
    // tells the key he was given.
    reply.Text(tr2012::customerKey, customer->Text("key")).Text(tr2012::companyId, request.Text(tr2012::companyId));
    reply.Text(tr2012::reply::registeredDate, registered.Left(8)).Text(tr2012::reply::registeredTime, registered.Mid(8));
    reply.Text(tr2012::reply::refusesMessages,
               RefusesMessages(exchange.company, customer->Text("mobile"), exchange.OwnCompany()) ? "1" : "0");
    // Comes after the reply is filled, because Forget removes the entry that customer points to.
    if (isDeletion) Forget(exchange.company, customer->Text("key"));
    return reply;
}

// Mode 0 lists the further numbers, 1 adds the numbers sent, and 2 removes them. Only mode 0
// replies with rows.
TrRecord FurtherNumbers(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const CString mode = request.Text(tr2016::mode), key = request.Text(tr2016::customerKey);
    const Entry* customer = exchange.FindOwn("customers", "key", key);
    if (!customer) return exchange.RefuseMissing("고객을");
    Table& numbers = exchange.company["customer-numbers"];
    const std::vector<TrRow> changes = request.Rows(tr2016::numbers);
    // Has to come before the loop, while the numbers to be removed still lead to this customer.
    if (!changes.empty()) KeepCallsOf(exchange.company, *customer);
    for (const TrRow& row : changes) {
        const CString number = row.Text(tr2016::number::number);
        // The number is removed in mode 1 as well and then added anew. Sending a known number with
        // another label thus changes the label instead of making a second entry.
        std::erase_if(numbers.entries,
                      [&](const Entry& entry) { return SameText(entry.Text("customer"), key) && entry.Text("number") == number; });
        if (mode != "1") continue;
        Entry& added = numbers.entries.emplace_back();
        added.Set("customer", key);
        added.Set("company", exchange.OwnCompany());
        Store(added, furtherNumber, row);
    }
    if (!changes.empty()) exchange.company.Save();

    TrRecord reply = exchange.Reply(tr2016::length);
    reply.Text(tr2016::customerKey, key).Text(tr2016::mode, mode).Number(tr2016::numbers.count, 0);
    if (mode != "0") return reply;
    for (const Entry* entry : Matching(numbers, "customer", key)) {
        TrWriter row = reply.AddRow(tr2016::numbers);
        Fill(row, furtherNumber, *entry);
    }
    return reply;
}

// Replies with a bare header and stores nothing.
TrRecord CustomersChanged(Exchange& exchange) {
    return exchange.Reply(trheader::size);
}

TrRecord CustomerFields(Exchange& exchange) {
    static const FieldColumns columns = {{tr3014::field::key, "key"},
                                         {tr3014::field::number, "number"},
                                         {tr3014::field::name, "name"},
                                         {tr3014::field::isUsed, "used"}};
    const TrRow& request = exchange.request;
    Table& fields = exchange.company["customer-fields"];
    const CString mode = request.Text(tr3014::mode);
    if (mode == "1") {
        for (const TrRow& row : request.Rows(tr3014::savedFields)) {
            // Fields are matched by their number within the company, so saving the same number
            // again changes the field and adds none.
            Entry& field = exchange.FindOrAddOwn("customer-fields", "number", row.Text(tr3014::field::number));
            Store(field, columns, row);
            // Checked after Store, because the key is among the stored columns and the row may
            // bring it empty. With 3 as the next number the field gets 00000000003.
            if (field.Text("key").IsEmpty()) field.Set("key", CString::Formatted("%011d", fields.NextNumber("key")));
        }
        exchange.company.Save();
    }
    TrRecord reply =
        exchange.List(tr3014::reply::length, {{130, 50}}, tr3014::reply::fields, exchange.Own("customer-fields"), columns);
    return reply.Text(tr3014::reply::mode, mode), reply;
}

// Quotes and backslashes come with a backslash before them.
CString Unescaped(CString text) {
    // Three backslashes and a quote stand for one backslash and a quote: the first replacement
    // leaves two backslashes before the quote, the second leaves one.
    text.Replace("\\'", "'");
    text.Replace("\\\\", "\\");
    return text;
}

// Returns the code of the company's group with exactly this name, and makes the group if there is
// none. The number for a new code comes from the table of all companies' groups; 7 becomes 00007.
CString GroupNamed(Exchange& exchange, const CString& name) {
    if (name.IsEmpty()) return "";
    for (const Entry* group : exchange.Own("groups"))
        if (group->Text("name") == name) return group->Text("code");
    Entry& added =
        exchange.FindOrAddOwn("groups", "code", CString::Formatted("%05d", exchange.company["groups"].NextNumber("code")));
    added.Set("name", name);
    return added.Text("code");
}

// Who has the name and one of the numbers is known already.
Entry* CustomerNamed(Exchange& exchange, const CString& name, const CString& mobile, const CString& phone) {
    // The name has to match exactly, but either number may be found as mobile or as phone. Empty
    // numbers match nothing, so a customer imported without a number is added as a new one.
    for (Entry& customer : exchange.company["customers"].entries) {
        const auto has = [&](const CString& number) {
            return !number.IsEmpty() && (SameText(customer.Text("mobile"), number) || SameText(customer.Text("phone"), number));
        };
        if (customer.Text("name") != name || !(has(mobile) || has(phone))) continue;
        if (SameText(OwnerOf(exchange.company, "customers", customer), exchange.OwnCompany())) return &customer;
    }
    return nullptr;
}

TrRecord ImportCustomers(Exchange& exchange) {
    const std::vector<CString> texts = exchange.request.Texts(tr2017::length);
    // The texts come as one flat list with twelve for each customer. An incomplete rest is left
    // out: 30 texts give two customers, and the last six are ignored.
    for (std::size_t first = 0; first + tr2017::texts <= texts.size(); first += tr2017::texts) {
        const CString name = Unescaped(texts[first]), mobile = Unescaped(texts[first + 1]), phone = Unescaped(texts[first + 2]);
        // The search includes customers added earlier in this loop, so a customer who comes twice
        // with the same name and number is added once.
        Entry* known = CustomerNamed(exchange, name, mobile, phone);
        Entry& customer = known ? *known : AddCustomer(exchange);
        for (std::size_t i = 0; i < tr2017::texts; ++i) {
            const CString text = Unescaped(texts[first + i]);
            // An empty text doesn't erase what is stored of a known customer. A new one gets all
            // columns, empty or not.
            if (!known || !text.IsEmpty()) customer.Set(importedColumns[i], text);
        }
        // The loop above has put the group's name where customers hold a code, so it is exchanged
        // here. Without a group in the import this has to be skipped: a known customer's column
        // then still holds his code, which would be taken for a name.
        if (!texts[first + groupText].IsEmpty()) customer.Set("group", GroupNamed(exchange, customer.Text("group")));
    }
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

}  // namespace

// The two mode strings divide the modes that only show from those that change something: 1 from 2
// and 3 in 2012, 0 from 1 and 2 in 2016, 0 from 1 in 3014.
Answers CustomerAnswers() {
    return {
        {1002, CustomersChanged, ForUsers, {}},
        {2001, Groups, ForUsers, {}},
        {2012, Customer, {tr2012::mode, "1", "23", ForUsers}, {{"customers", tr2012::customerKey}}},
        {2013, CustomerPage, ForUsers, {}},
        {2016, FurtherNumbers, {tr2016::mode, "0", "12", ForUsers}, {{"customers", tr2016::customerKey}}},
        {2017, ImportCustomers, ForUsers, {}},
        {2018, WholeSearch, ForUsers, {}},
        {3014, CustomerFields, {tr3014::mode, "0", "1", ForUsers}, {}},
    };
}
