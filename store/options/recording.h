#pragma once

#define PELTA_OPTIONS "store/options/recording.inc"
#include "store/options/declaring.inc"
