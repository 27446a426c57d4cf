#include "random_seeds.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <chrono>
#include <cstdlib>
#include <iostream>
#include <random>

static unsigned NumberFromEnvironment(const char* name, unsigned otherwise) {
    const char* text = std::getenv(name);
    return text ? unsigned(std::atoi(text)) : otherwise;
}

static void RunSeed(unsigned seed, const std::function<void(unsigned)>& test) {
    SCOPED_TRACE("SEED=" + std::to_string(seed));
    test(seed);
}

static bool RunSeedInProcess(unsigned seed, const std::function<void(unsigned)>& test) {
    std::cout << std::flush;  // else the child prints the buffered text again
    if (const pid_t child = fork()) {
        int result = 0;
        waitpid(child, &result, 0);
        return result == 0;
    }
    const rlimit longest{1800, 1800};  // seconds of processor time
    setrlimit(RLIMIT_CPU, &longest);
    RunSeed(seed, test);
    std::cout << std::flush;
    _exit(testing::Test::HasFailure());
}

static void RunSeedsFor(std::chrono::seconds length, const std::function<void(unsigned)>& test) {
    constexpr int kMostFaults = 20;
    const auto end = std::chrono::steady_clock::now() + length;
    const unsigned first = std::random_device()() % 1000000;
    unsigned seed = first;
    int faults = 0;
    for (; std::chrono::steady_clock::now() < end && faults < kMostFaults; ++seed)
        if (!RunSeedInProcess(seed, test)) std::cout << "SEED=" << seed << " failed\n", ++faults;
    std::cout << seed - first << " seeds from " << first << " on, " << faults << " failed" << std::endl;
    EXPECT_EQ(faults, 0);
}

void RunRandomSeeds(unsigned count, const std::function<void(unsigned)>& test) {
    if (const unsigned seed = NumberFromEnvironment("SEED", 0)) return RunSeed(seed, test);
    if (const unsigned seconds = NumberFromEnvironment("SOAK", 0))
        return RunSeedsFor(std::chrono::seconds(seconds), test);
    for (unsigned seed = 1; seed <= count; ++seed) RunSeed(seed, test);
}

float FrameSeconds(unsigned seed) { return std::array{1 / 60.0f, 1 / 120.0f, 0.1f}[seed % 3]; }

bool IsLongRun() { return std::getenv("SOAK") || std::getenv("SEED"); }
bool IsVerbose() { return std::getenv("TELL"); }
