#include "random_walk.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <iostream>
#include <random>

static unsigned Setting(const char* name, unsigned otherwise) {
    const char* text = std::getenv(name);
    return text ? unsigned(std::atoi(text)) : otherwise;
}

static void WalkOnce(unsigned seed, const std::function<void(unsigned)>& walk) {
    SCOPED_TRACE("SEED=" + std::to_string(seed));
    walk(seed);
}

static bool WalkInOwnProcess(unsigned seed, const std::function<void(unsigned)>& walk) {
    std::cout << std::flush;  // else the other one prints it again
    if (const pid_t child = fork()) {
        int result = 0;
        waitpid(child, &result, 0);
        return result == 0;
    }
    const rlimit longest{1800, 1800};  // seconds
    setrlimit(RLIMIT_CPU, &longest);
    WalkOnce(seed, walk);
    std::cout << std::flush;
    _exit(testing::Test::HasFailure());
}

static void WalkForLong(std::chrono::seconds length, const std::function<void(unsigned)>& walk) {
    constexpr int kMostFaults = 20;
    const auto end = std::chrono::steady_clock::now() + length;
    const unsigned first = std::random_device()() % 1000000;
    unsigned seed = first;
    int faults = 0;
    for (; std::chrono::steady_clock::now() < end && faults < kMostFaults; ++seed)
        if (!WalkInOwnProcess(seed, walk)) std::cout << "SEED=" << seed << " failed\n", ++faults;
    std::cout << seed - first << " seeds from " << first << " on, " << faults << " failed" << std::endl;
    EXPECT_EQ(faults, 0);
}

void WalkAtRandom(unsigned few, const std::function<void(unsigned)>& walk) {
    if (const unsigned seed = Setting("SEED", 0)) return WalkOnce(seed, walk);
    if (const unsigned seconds = Setting("SOAK", 0)) return WalkForLong(std::chrono::seconds(seconds), walk);
    for (unsigned seed = 1; seed <= few; ++seed) WalkOnce(seed, walk);
}

bool WalksFar() { return std::getenv("SOAK") || std::getenv("SEED"); }
bool WalksAloud() { return std::getenv("TELL"); }
