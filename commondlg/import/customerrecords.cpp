/*
 * Packs customers into a save request until the next one would not fit, and reports how many went
 * in. Each customer's texts are first cleaned, escaped and put in the order the request wants.
 */
#include "commondlg/import/customerrecords.h"

#include "commondlg/import/GetOnlyNumber.h"
#include "platform/text/codepage.h"

#include <numeric>

namespace {

// The server expects a backslash before quotes and backslashes. What is too long ends after a whole character with its backslash.
CString Escaped(const std::string& text, int longest) {
    std::string escaped;
    for (std::size_t i = 0; i < text.size();) {
        const auto length = static_cast<std::size_t>(CharacterLength(text, i));
        std::string character = text.substr(i, length);
        if (character == "\\" || character == "'") character.insert(0, 1, '\\');
        // The character is counted with its backslash: at a limit of 5, "abcd'" ends as "abcd",
        // since the escaped quote would make 6.
        if (escaped.size() + character.size() > static_cast<std::size_t>(longest)) break;
        escaped += character;
        i += length;
    }
    return escaped;
}

std::array<CString, tr2017::texts> TextsToSend(const ImportedCustomer& customer) {
    std::array<CString, tr2017::texts> texts;
    for (std::size_t i = 0; i < std::size(importColumns); ++i) {
        const ImportColumn& column = importColumns[i];
        CString text = customer.texts[i];
        // The dashes were for the list; just the digits are sent.
        if (column.kind == ImportColumn::Kind::PhoneNumber) GetOnlyNumber(&text, CString(text), text.GetLength());
        texts[static_cast<std::size_t>(column.sent.place)] = Escaped(text.Text(), column.sent.longest);
    }
    return texts;
}

}  // namespace

std::size_t AddCustomers(TrRequest& request, std::span<const ImportedCustomer> customers) {
    std::size_t added = 0;
    for (const ImportedCustomer& customer : customers) {
        const auto texts = TextsToSend(customer);
        // One byte more is counted for each text, even an empty one.
        const int length =
            std::accumulate(texts.begin(), texts.end(), 0, [](int sum, const CString& text) { return sum + text.GetLength() + 1; });
        // Stopping at the first that does not fit keeps the batch an unbroken run, so the caller
        // can go on at its end.
        if (request.Length() + length > tr2017::longest) break;
        for (const CString& text : texts) request.AddText(text, text.GetLength());
        ++added;
    }
    request.Number(tr2017::count, static_cast<double>(added));
    return added;
}
