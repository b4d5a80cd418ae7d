#pragma once

#include "grid/data/GridData.h"

// What the grid shows as a spreadsheet takes it: a tab between cells, a line for each row.
std::string TableText(const GridData& data);
