#pragma once

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <functional>
#include <vector>

// How long a piece of work takes beside a yardstick, taken in turns so that both meet the same disturbances: medians in seconds.
struct Comparison {
    double ours;
    double yardstick;

    double Ratio() const { return ours / yardstick; }
};

inline double Seconds(const std::function<void()>& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

inline double Median(std::vector<double> values) {
    const auto middle = values.begin() + static_cast<std::ptrdiff_t>(values.size() / 2);
    std::nth_element(values.begin(), middle, values.end());
    return *middle;
}

inline Comparison Compare(int rounds, const std::function<void()>& ours, const std::function<void()>& yardstick) {
    std::vector<double> first, second;
    for (int round = 0; round < rounds; ++round) {
        first.push_back(Seconds(ours));
        second.push_back(Seconds(yardstick));
    }
    return {Median(first), Median(second)};
}

// "dialog-paint 1.20 <= 3 (0.30 ms, Qt 0.25 ms)"; false when the limit is missed.
inline bool Report(const char* name, const Comparison& result, double limit, const char* yardstick) {
    const bool kept = result.Ratio() <= limit;
    std::printf("%s %.2f %s %g (%.3g ms, %s %.3g ms)\n", name, result.Ratio(), kept ? "<=" : ">", limit, result.ours * 1000,
                yardstick, result.yardstick * 1000);
    return kept;
}
