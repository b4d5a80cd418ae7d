#include "transactions/TrReply.h"

#include "common/fields.h"

#include <algorithm>

namespace {

// Lists of the statistics have no result: a failure stands where the next block's key would be.
bool IsFailedList(const TrRow& reply) {
    constexpr int lists[] = {6912, 6916};
    return std::ranges::find(lists, reply.Number(trheader::code)) != std::end(lists) &&
           reply.Text(trheader::errorText).Left(11).Find("에러") >= 0;
}

}  // namespace

TrReply::TrReply(const char* record, int alsoGood) : TrRow({}) {
    const int length = std::max(GetIntField(record, trheader::length.width), trheader::size);
    m_bytes = m_record = {record, static_cast<std::size_t>(length)};
    const bool isGood = Bytes(trheader::result).find_first_not_of("0 ") == std::string_view::npos;
    m_failed = (!isGood && (alsoGood == 0 || Result() != alsoGood)) || IsFailedList(*this);
    HideErrorText();
}

TrReply::TrReply(const TrReply& other) : TrRow({}) {
    *this = other;
}

TrReply& TrReply::operator=(const TrReply& other) {
    if (this == &other) return *this;
    m_kept = other.m_kept ? other.m_kept : std::make_shared<const std::string>(other.m_record);
    m_bytes = m_record = *m_kept;
    m_failed = other.m_failed;
    HideErrorText();
    return *this;
}

CString TrReply::ErrorText() const {
    if (!m_failed) return "";
    const CString text = TrRow(m_record).Text(trheader::errorText);
    return text.IsEmpty() ? CString::Formatted("서버가 요청을 처리하지 못했습니다. (오류 %d)", Result()) : text;
}

bool TrReply::HasMore(const NextBlock& next) const {
    if (m_failed) return false;
    const CString more = Text(trheader::more);
    if (next.more == NextBlock::More::IfOne) return more == "1";
    if (more.IsEmpty()) return next.more == NextBlock::More::UnlessZero && !Text(next.key).IsEmpty();
    return more != "0";
}

void TrReply::HideErrorText() {
    if (m_failed) m_bytes = m_record.substr(0, trheader::size);
}
