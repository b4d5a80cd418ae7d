#pragma once

#include "commondlg/import/ImportedCustomer.h"

#include <vector>

struct Sheet;

// What a workbook says of customers. Its first row names the columns; a sheet without these names is read by their usual places.
struct CustomerSheet {
    std::vector<ImportedCustomer> customers;
    int left = 0;  // rows that name nobody

    static CustomerSheet Read(const std::vector<Sheet>& workbook);
};
