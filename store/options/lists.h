/*
 * Passes the option list lists.inc to declaring.inc by way of PELTA_OPTIONS.
 */
#pragma once

#define PELTA_OPTIONS "store/options/lists.inc"
#include "store/options/declaring.inc"
