#pragma once
#include <exception>
#include <string>
#include <string_view>

namespace Engine {

// A time left that is shorter than this has run out: sums of frame times are not exact.
constexpr float kTimeTolerance = 1e-5f;

void LogError(const std::string& message);  // for developers; also the sink of every guarded call
extern void (*onError)(const std::string& message);

// Runs code of the game; an exception is logged and ends there.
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
