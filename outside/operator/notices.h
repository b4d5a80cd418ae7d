#pragma once

#include "outside/operator/Exchange.h"
#include "transactions/notices.h"

std::vector<Push> TellNotice(Company& company, const Entry& notice);  // to whom it is addressed
