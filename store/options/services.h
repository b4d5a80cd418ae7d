/*
 * Passes the option list services.inc to declaring.inc by way of PELTA_OPTIONS.
 */
#pragma once

#define PELTA_OPTIONS "store/options/services.inc"
#include "store/options/declaring.inc"
