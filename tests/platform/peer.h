#pragma once

#include "platform/types.h"

// What the tests and their second program say to each other.
namespace peer {
constexpr UINT ready = 0x8100, add = 0x8101, askBack = 0x8102, callOften = 0x8103, calledOften = 0x8104, vanish = 0x8105,
               heardBroadcast = 0x8106;
constexpr const char* broadcast = "Pelta Test Broadcast";
}  // namespace peer
