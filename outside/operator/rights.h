#pragma once

#include "outside/operator/Exchange.h"

// The operator's staff look after all companies; the administrators of a company (the table "administrators") after its
// departments, and after who sees whose calls.
bool MayAsk(const Exchange& exchange);
bool MaySeeCallsOf(Company& company, const CString& userId, const Entry* colleague);
