#pragma once

// Marks what a deliverable offers to others; the rest of it is hidden.
#define PELTA_EXPORT __attribute__((visibility("default")))
