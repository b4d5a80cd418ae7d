/*
 * Gives the answers to requests their common tools: finding and adding entries of the asker's
 * company, and building replies. Refuse and List both start from Reply, which sets the header and
 * copies some of its fields from the request. List fills a record with rows as far as they fit and
 * leaves a position from which the next request goes on. Fill and Store carry values between
 * entries and records by the same kind of column list.
 */
#include "outside/operator/Exchange.h"

#include "outside/operator/companyusers.h"
#include "outside/operator/forms.h"

#include <algorithm>

namespace {

// List keeps a plain position where the next key belongs, in at most the first 10 characters of
// that field.
Field PositionIn(const NextBlock& next) {
    return {next.key.offset, std::min(next.key.width, 10)};
}

}  // namespace

void Fill(TrWriter& record, const FieldColumns& columns, const Entry& entry) {
    for (const FieldColumn& each : columns) record.Text(each.field, DateInForm(each.column, entry.Text(each.column), each.field));
}

void Store(Entry& entry, const FieldColumns& columns, const TrRow& record) {
    // Each Set also fixes the entry's moments that were counted from now.
    for (const FieldColumn& each : columns) entry.Set(each.column, record.Text(each.field));
}

CString Exchange::OwnCompany() const {
    return CompanyOfUser(company, userId);
}

std::vector<const Entry*> Exchange::Own(const std::string& table) const {
    return OfCompany(company, table, OwnCompany());
}

Entry* Exchange::FindOwn(const std::string& table, const std::string& column, const CString& text) const {
    const CString own = OwnCompany();
    // The owner must match as well as the text: an entry with the same text in another company is
    // passed over.
    for (Entry& entry : company[table].entries)
        if (SameText(entry.Text(column), text) && SameText(OwnerOf(company, table, entry), own)) return &entry;
    return nullptr;
}

// A new entry has just the searched column and the company; the caller fills in the rest.
Entry& Exchange::FindOrAddOwn(const std::string& table, const std::string& column, const CString& text) const {
    if (Entry* found = FindOwn(table, column, text)) return *found;
    Entry& added = company[table].entries.emplace_back();
    added.Set(column, text);
    added.Set("company", OwnCompany());
    return added;
}

TrRecord Exchange::Reply(int length) const {
    TrRecord reply(request.Number(trheader::code), length);
    reply.Number(trheader::result, 0).Text(trheader::more, "0");
    if (WritesOtherForm("ends")) reply.Text(trheader::more, "");
    for (Field returned : {trheader::flag, trheader::replyTo, trheader::tag}) reply.Bytes(returned, request.Bytes(returned));
    if (WritesOtherForm("returns")) ReturnInOtherForm(reply, request);
    return reply;
}

TrRecord Exchange::Refuse(int result, const CString& why) const {
    TrRecord reply = Reply(trheader::size + trheader::errorText.width);
    reply.Number(trheader::result, result).Text(trheader::errorText, why);
    return reply;
}

TrRecord Exchange::RefuseMissing(const char* object) const {
    return Refuse(404, object + CString(" 찾을 수 없습니다. 목록을 다시 조회하세요."));
}

TrRecord Exchange::List(int length, const NextBlock& next, const RowBlock& rows, const std::vector<const Entry*>& entries,
                        const std::function<void(TrWriter& row, const Entry& entry)>& fill) const {
    TrRecord reply = Reply(length);
    reply.Number(rows.count, 0);
    const bool follows = request.Text(next.Marked()) == "1";
    // Unless the request is marked as going on, the list starts at 0. With 50 entries and room for
    // 20 the replies start at 0, 20 and 40; the first two say "1" and name 20 and 40 as the next
    // position. A negative position counts as 0, and one past the end gives no rows.
    auto position = static_cast<std::size_t>(std::max(0, follows ? request.Number(PositionIn(next)) : 0));
    for (; position < entries.size() && reply.HasRoom(rows); ++position) {
        TrWriter row = reply.AddRow(rows);
        fill(row, *entries[position]);
    }
    if (position < entries.size()) reply.Text(trheader::more, "1").Number(PositionIn(next), static_cast<double>(position));
    return reply;
}

TrRecord Exchange::List(int length, const NextBlock& next, const RowBlock& rows, const std::vector<const Entry*>& entries,
                        const FieldColumns& columns) const {
    return List(length, next, rows, entries, [&](TrWriter& row, const Entry& entry) { Fill(row, columns, entry); });
}

// The pointers lead into the table itself and hold only until entries are removed.
std::vector<const Entry*> All(const Table& table) {
    std::vector<const Entry*> entries;
    for (const Entry& entry : table.entries) entries.push_back(&entry);
    return entries;
}

// An empty text finds the entries that have nothing in this column, too.
std::vector<const Entry*> Matching(const Table& table, const std::string& column, const CString& text) {
    std::vector<const Entry*> entries = All(table);
    std::erase_if(entries, [&](const Entry* entry) { return !SameText(entry->Text(column), text); });
    return entries;
}
