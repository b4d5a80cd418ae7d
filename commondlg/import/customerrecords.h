#pragma once

#include "commondlg/import/ImportedCustomer.h"
#include "transactions/TrRequest.h"

#include <span>

// Adds as many of them as the request has room for; returns how many.
std::size_t AddCustomers(TrRequest& request, std::span<const ImportedCustomer> customers);
