#pragma once

#include "outside/operator/Answer.h"

bool MayAsk(Exchange& exchange, const Answer& answer);
bool MaySeeCallsOf(Company& company, const CString& userId, const Entry* colleague);
bool MayWatch(Company& company, const CString& companyId, const Entry& line);  // its own lines, and those that others share with it
