#pragma once

#include "grid/data/GridBands.h"
#include "grid/data/GridColumns.h"
#include "grid/data/GridHead.h"
#include "grid/data/GridRows.h"

// Everything a grid shows.
struct GridData {
    GridHead head;
    GridColumns columns;
    GridRows rows;
    GridBands bands;
};
