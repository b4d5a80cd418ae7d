/*
 * Passes the option list messages.inc to declaring.inc by way of PELTA_OPTIONS.
 */
#pragma once

#define PELTA_OPTIONS "store/options/messages.inc"
#include "store/options/declaring.inc"
