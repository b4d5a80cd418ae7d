#pragma once

#include <cstdlib>

// Where the operator's own server may write something in two ways, this one takes the second with PELTA_OTHER_FORMS=1. The tests
// hold for both.
inline bool WritesOtherForms() {
    return std::getenv("PELTA_OTHER_FORMS") != nullptr;
}
