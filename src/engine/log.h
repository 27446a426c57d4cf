#pragma once
#include <exception>
#include <string>
#include <string_view>

namespace Engine {

// In seconds. A timer with less than this left counts as expired, because sums of frame times are not exact.
constexpr float kTimeTolerance = 1e-5f;

void LogError(const std::string& message);           // for developers; RunGuarded reports exceptions here
extern void (*onError)(const std::string& message);  // receives these messages; by default they go to stderr

// Calls `run` and logs any exception instead of passing it on.
template<class F>
void RunGuarded(std::string_view context, const F& run) {
    try {
        run();
    } catch (const std::exception& error) {
        LogError(std::string(context) + ": " + error.what());
    } catch (...) {
        LogError(std::string(context) + ": unknown exception");
    }
}

}  // namespace Engine
