#pragma once

#define PELTA_OPTIONS "store/options/alerts.inc"
#include "store/options/declaring.inc"
