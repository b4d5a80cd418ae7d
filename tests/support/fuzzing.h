#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>
#include <functional>
#include <random>

// Repeats a step with new random numbers for a moment, or for PELTA_FUZZ_SECONDS. A failure tells the seed that repeats it.
inline void Fuzz(const std::function<void(std::mt19937& random)>& step) {
    const char* const seconds = std::getenv("PELTA_FUZZ_SECONDS");
    const char* const seed = std::getenv("PELTA_FUZZ_SEED");
    const std::time_t end = std::time(nullptr) + (seconds ? std::atoi(seconds) : 1);
    unsigned int current = seed ? static_cast<unsigned int>(std::strtoul(seed, nullptr, 10)) : std::random_device()();
    do {
        SCOPED_TRACE("PELTA_FUZZ_SEED=" + std::to_string(current));
        std::mt19937 random(current++);
        step(random);
    } while (!seed && std::time(nullptr) < end && !testing::Test::HasFailure());
}
