#pragma once

#include "skin/shapes.h"

namespace skin {

// Whether somebody is at work: a disc of 16 by 16 with a white sign. Numbered as the reasons of absence are; 10 is away.
Shapes Presence(int number);

}  // namespace skin
