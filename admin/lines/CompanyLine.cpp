#include "admin/lines/CompanyLine.h"

using namespace tr9004;

CompanyLine::CompanyLine(const TrRow& row) : KeptRow(reply::lines.rowLength, row), m_saved(*this) {
    if (IsNew()) Set(line::use, "0");
    constexpr Field codes[] = {line::product, line::recordType, line::recordLink, line::lamps, line::use, line::dialKeys};
    for (const Field code : codes)
        if (!IsNew() && Text(code).IsEmpty()) Set(code, "0");
    m_saved = *this;
}

void CompanyLine::KeepAsSaved(const KeptRow& sent) {
    for (const Field field : {line::userKey, line::passwordDate}) Set(field, sent.Text(field));
    m_saved = sent;
}

void CompanyLine::Write(TrWriter row, const CString& today) const {
    namespace sent = tr9002::line;
    constexpr std::pair<Field, Field> texts[] = {
        {sent::userKey, line::userKey},
        {sent::name, line::name},
        {sent::userId, line::userId},
        {sent::password, line::password},
        {sent::extension, line::extension},
        {sent::number, line::number},
        {sent::exchangeAddress, line::exchangeAddress},
        {sent::recordExtension, line::recordExtension},
        {sent::recordName, line::recordName},
        {sent::recordServer, line::recordServer},
        {sent::recordLink, line::recordLink},
    };
    constexpr std::pair<Field, Field> codes[] = {
        {sent::product, line::product},
        {sent::recordType, line::recordType},
        {sent::isSales, line::isSales},
        {sent::isMain, line::isMain},
        {sent::noStatistics, line::noStatistics},
        {sent::isHiddenInStatistics, line::isHiddenInStatistics},
        {sent::seesStatistics, line::seesStatistics},
        {sent::lamps, line::lamps},
        {sent::managesLamps, line::managesLamps},
        {sent::use, line::use},
        {sent::dialKeys, line::dialKeys},
    };
    for (const auto& [field, from] : texts) row.Text(field, Text(from));
    for (const auto& [field, from] : codes) row.Text(field, Text(from).IsEmpty() ? "0" : Text(from));
    row.Text(sent::passwordDate, Text(line::password) == Saved(line::password) ? Text(line::passwordDate) : today);
}
