#pragma once

#include "outside/operator/Telephones.h"
#include "transactions/TrRow.h"

#include <algorithm>
#include <functional>

// Which column of a table a field of a record holds.
struct FieldColumn {
    Field field;
    const char* column;
};
using FieldColumns = std::vector<FieldColumn>;

void Fill(TrWriter& record, const FieldColumns& columns, const Entry& entry);
void Store(Entry& entry, const FieldColumns& columns, const TrRow& record);

// What starters are brought up to date from. The folders in it are the groups of files; below them the files stand as in an
// installation: zip archives, which are unpacked there, and plain files.
struct Installation {
    std::filesystem::path folder;
    Table files;
};

// A request to be answered, and all that an answer may need.
class Exchange {
public:
    Exchange(std::string_view record, const CString& userId, Company& company, Installation& installation, Telephones& telephones)
        : request(record), userId(userId), company(company), installation(installation), telephones(telephones) {}

    TrRow request;
    CString userId;  // who asks: logged in on this connection; a login sets it
    Company& company;
    Installation& installation;
    Telephones& telephones;
    CString serverAddress;
    std::function<bool(const CString& user)> isAtStarter{};  // has just logged in from the same machine
    std::vector<TrRecord> blocks{};                          // of a long answer, which go before the reply
    std::vector<Push> pushes;                                // not to the client that asks

    // What the company of whoever asks has in a table
    CString OwnCompany() const;
    std::vector<const Entry*> Own(const std::string& table) const;
    Entry* FindOwn(const std::string& table, const std::string& column, const CString& text) const;
    Entry& FindOrAddOwn(const std::string& table, const std::string& column, const CString& text) const;

    TrRecord Reply(int length) const;
    TrRecord Refuse(int result, const CString& why) const;
    TrRecord RefuseMissing(const char* object) const;  // with its particle; mostly a colleague has deleted it

    // As many entries as one record holds; the client's next request brings the rest.
    TrRecord List(int length, const NextBlock& next, const RowBlock& rows, const std::vector<const Entry*>& entries,
                  const std::function<void(TrWriter& row, const Entry& entry)>& fill) const;
    TrRecord List(int length, const NextBlock& next, const RowBlock& rows, const std::vector<const Entry*>& entries,
                  const FieldColumns& columns) const;
};

std::vector<const Entry*> All(const Table& table);
std::vector<const Entry*> Matching(const Table& table, const std::string& column, const CString& text);

template <class Listed>
std::vector<Listed> PageOf(const std::vector<Listed>& all, int page, int pageSize) {  // pages count from 0
    const auto size = static_cast<std::size_t>(std::max(0, pageSize));
    const std::size_t first = std::min(size * static_cast<std::size_t>(std::max(0, page)), all.size());
    const std::size_t last = std::min(first + size, all.size());
    return {all.begin() + static_cast<std::ptrdiff_t>(first), all.begin() + static_cast<std::ptrdiff_t>(last)};
}
