#include "commondlg/import/customerrecords.h"

#include "commondlg/import/GetOnlyNumber.h"
#include "platform/text/codepage.h"
#include "transactions/customers.h"

#include <numeric>

namespace {

struct SentText {
    ImportedCustomer::Column column;
    int longest;
    bool isNumber = false;
};

constexpr SentText sentTexts[] = {
    {ImportedCustomer::Name, tr2017::name},
    {ImportedCustomer::Mobile, tr2017::mobile, true},
    {ImportedCustomer::Phone, tr2017::phone, true},
    {ImportedCustomer::Fax, tr2017::fax, true},
    {ImportedCustomer::Department, tr2017::department},
    {ImportedCustomer::Title, tr2017::title},
    {ImportedCustomer::Email, tr2017::email},
    {ImportedCustomer::Group, tr2017::group},
    {ImportedCustomer::Postcode, tr2017::postcode},
    {ImportedCustomer::Address, tr2017::address},
    {ImportedCustomer::Company, tr2017::companyName},
    {ImportedCustomer::Memo, tr2017::memo},
};
static_assert(std::size(sentTexts) == tr2017::texts);

// The server expects a backslash before quotes and backslashes. What is too long ends after a whole character with its backslash.
CString Escaped(const std::string& text, int longest) {
    std::string escaped;
    for (std::size_t i = 0; i < text.size();) {
        const auto length = static_cast<std::size_t>(CharacterLength(text, i));
        std::string character = text.substr(i, length);
        if (character == "\\" || character == "'") character.insert(0, 1, '\\');
        if (escaped.size() + character.size() > static_cast<std::size_t>(longest)) break;
        escaped += character;
        i += length;
    }
    return escaped;
}

CString TextToSend(const ImportedCustomer& customer, const SentText& sent) {
    CString text = customer.texts[sent.column];
    if (sent.isNumber) GetOnlyNumber(&text, CString(text), text.GetLength());
    return Escaped(text.Text(), sent.longest);
}

}  // namespace

std::size_t AddCustomers(TrRequest& request, std::span<const ImportedCustomer> customers) {
    std::size_t added = 0;
    for (const ImportedCustomer& customer : customers) {
        std::vector<CString> texts;
        for (const SentText& sent : sentTexts) texts.push_back(TextToSend(customer, sent));
        const int length =
            std::accumulate(texts.begin(), texts.end(), 0, [](int sum, const CString& text) { return sum + text.GetLength() + 1; });
        if (request.Length() + length > tr2017::longest) break;
        for (const CString& text : texts) request.AddText(text, text.GetLength());
        ++added;
    }
    request.Number(tr2017::count, static_cast<double>(added));
    return added;
}
