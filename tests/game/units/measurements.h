#pragma once
#include <gtest/gtest.h>

#include <vector>

// A number that a text tells, and what a fight has shown.
struct Measurement {
    const char* name;
    float measured, expected;
    float tolerance = 0.02f;  // part of what is told

    void ExpectMatch(const std::string& where) const {
        EXPECT_NEAR(measured, expected, std::abs(expected) * tolerance + 0.02f) << where << ": " << name;
    }
};
using Measurements = std::vector<Measurement>;
