#include "outside/operator/registered.h"

#include "outside/operator/answers.h"

#include <algorithm>

CString RegisteredKey(const Entry& entry) {
    return entry.Text("registered").Left(8) + CString::Formatted("%05d", std::atoi(entry.Text("sequence")));
}

Entry* FindRegistered(Table& table, const CString& key) {
    const auto found = std::ranges::find(table.entries, key, RegisteredKey);
    return found == table.entries.end() ? nullptr : &*found;
}

Entry& Register(Table& table) {
    const int sequence = table.NextNumber("sequence");
    Entry& entry = table.entries.emplace_back();
    entry.Set("registered", Now("%Y%m%d%H%M%S"));
    entry.Set("sequence", CString::Formatted("%d", sequence));
    return entry;
}

void RemoveRegistered(Table& table, const CString& key) {
    std::erase_if(table.entries, [&](const Entry& entry) { return RegisteredKey(entry) == key; });
}
