#include "recordings/list/CustomerNames.h"

#include "common/formatting.h"
#include "store/users.h"
#include "transactions/recordings.h"

void CustomerNames::Ask(std::vector<CString> numbers) {
    m_question.End();
    m_numbers = std::move(numbers);
    std::erase_if(m_numbers, [this](const CString& number) { return m_names.contains(number); });
    m_asked = 0;
    AskNext();
}

void CustomerNames::AskNext() {
    if (m_asked == m_numbers.size()) return;
    const _ESUserInfo user = CurrentUser();
    TrRequest request(2021, tr2021::numbers.first, m_window.m_hWnd);
    request.Text(tr2021::companyId, user.companyId.Text());
    for (; m_asked < m_numbers.size() && request.HasRoom(tr2021::numbers); ++m_asked) {
        request.AddRow(tr2021::numbers)
            .Number(tr2021::number::row, static_cast<double>(m_asked))
            .Text(tr2021::number::number, PlainNumber(m_numbers[m_asked]));
    }
    m_question.Ask(request);
}

bool CustomerNames::Take(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return false;
    for (const TrRow& customer : reply.Rows(tr2021::reply::customers)) {
        const auto row = static_cast<std::size_t>(std::max(customer.Number(tr2021::customer::row), 0));
        if (row < m_numbers.size()) m_names[m_numbers[row]] = customer.Text(tr2021::customer::name);
    }
    AskNext();
    return true;
}

CString CustomerNames::Of(const CString& number) const {
    const auto found = m_names.find(number);
    return found == m_names.end() ? CString() : found->second;
}
