#pragma once

#include "outside/operator/Exchange.h"

// What the operator's staff registers day by day: each entry has its moment, "registered", and its "sequence" on that day.

CString RegisteredKey(const Entry& entry);  // yyyymmdd and five digits
Entry* FindRegistered(Table& table, const CString& key);
Entry& Register(Table& table);  // a new one, now
void RemoveRegistered(Table& table, const CString& key);
