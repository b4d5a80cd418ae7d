/*
 * Keeps a line in two states, as the operator has it now and, in m_saved, as the server was last
 * known to have it. The difference between them tells whether the line is changed and what a merge
 * must preserve. The constructor, KeepAsSaved() and MergeWith() are where m_saved moves on;
 * Write() turns the line from its tr9004 form into the row that tr9002 takes.
 */
#include "admin/lines/CompanyLine.h"

#include "transactions/merging.h"

using namespace tr9004;

namespace {

namespace sent = tr9002::line;
// A pair added to this table or the next is both sent by Write() and merged by MergeWith(). These
// go out as they are, even when empty.
constexpr FieldPair textSettings[] = {
    {line::userKey, sent::userKey},
    {line::name, sent::name},
    {line::userId, sent::userId},
    {line::password, sent::password},
    {line::extension, sent::extension},
    {line::number, sent::number},
    {line::exchangeAddress, sent::exchangeAddress},
    {line::recordExtension, sent::recordExtension},
    {line::recordName, sent::recordName},
    {line::recordServer, sent::recordServer},
    {line::recordLink, sent::recordLink},
};
// These hold codes, and Write() sends an empty one as "0".
constexpr FieldPair codeSettings[] = {
    {line::product, sent::product},
    {line::recordType, sent::recordType},
    {line::isSales, sent::isSales},
    {line::isMain, sent::isMain},
    {line::noStatistics, sent::noStatistics},
    {line::isHiddenInStatistics, sent::isHiddenInStatistics},
    {line::seesStatistics, sent::seesStatistics},
    {line::lamps, sent::lamps},
    {line::managesLamps, sent::managesLamps},
    {line::use, sent::use},
    {line::dialKeys, sent::dialKeys},
};

std::vector<Field> Settings() {
    std::vector<Field> fields;
    for (const FieldPair& each : textSettings) fields.push_back(each.read);
    for (const FieldPair& each : codeSettings) fields.push_back(each.read);
    return fields;
}

}  // namespace

CompanyLine::CompanyLine(const TrRow& row) : KeptRow(reply::lines.rowLength, row), m_saved(*this) {
    if (IsNew()) Set(line::use, Usage::InUse);
    constexpr Field codes[] = {line::product, line::recordType, line::recordLink, line::lamps, line::use, line::dialKeys};
    // A known line with an empty code gets "0", the same value that Write() would send for it.
    for (const Field code : codes)
        if (!IsNew() && Text(code).IsEmpty()) Set(code, "0");
    // Copied again after the defaults are set, so that a line nobody has touched doesn't count as
    // changed.
    m_saved = *this;
}

void CompanyLine::KeepAsSaved(const KeptRow& sent) {
    // Only what the server assigns is taken over. Whatever the operator has typed since the
    // sending stays in the line and differs from m_saved, so it still counts as a change.
    for (const Field field : {line::userKey, line::passwordDate}) Set(field, sent.Text(field));
    m_saved = sent;
}

void CompanyLine::MergeWith(const CompanyLine& now) {
    // m_saved is the common ground that shows which side has changed a setting, so it may be
    // replaced only after the merge. The cast assigns just the base part and leaves m_saved alone.
    static_cast<KeptRow&>(*this) = Merged(*this, m_saved, now, Settings());
    m_saved = now;
}

void CompanyLine::Write(TrWriter row, const CString& today) const {
    for (const auto& [from, field] : textSettings) row.Text(field, Text(from));
    for (const auto& [from, field] : codeSettings) row.Text(field, Text(from).IsEmpty() ? "0" : Text(from));
    // The date moves to today only when the password differs from the saved one; otherwise the old
    // date is sent back.
    row.Text(sent::passwordDate, Text(line::password) == Saved(line::password) ? Text(line::passwordDate) : today);
}
