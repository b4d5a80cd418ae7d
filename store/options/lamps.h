/*
 * Passes the option list lamps.inc to declaring.inc by way of PELTA_OPTIONS.
 */
#pragma once

#define PELTA_OPTIONS "store/options/lamps.inc"
#include "store/options/declaring.inc"
