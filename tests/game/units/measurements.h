#pragma once
#include <gtest/gtest.h>

#include <vector>

// A number from a text, and the value that was measured in a fight.
struct Measurement {
    const char* name;
    float measured, expected;
    float tolerance = 0.02f;  // share of the expected value

    void ExpectMatch(const std::string& where) const {
        EXPECT_NEAR(measured, expected, std::abs(expected) * tolerance + 0.02f) << where << ": " << name;
    }
};
using Measurements = std::vector<Measurement>;
