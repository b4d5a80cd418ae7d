/*
 * Passes the option list windows.inc to declaring.inc by way of PELTA_OPTIONS.
 */
#pragma once

#define PELTA_OPTIONS "store/options/windows.inc"
#include "store/options/declaring.inc"
