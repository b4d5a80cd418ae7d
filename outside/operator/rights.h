#pragma once

#include "outside/operator/Exchange.h"

// The operator's staff look after all companies; the administrators of a company (the table "administrators") after its
// departments, and after who sees whose calls.
bool MayAsk(Exchange& exchange);
bool IsForAnybody(int transaction);  // also before a login
bool MaySeeCallsOf(Company& company, const CString& userId, const Entry* colleague);
