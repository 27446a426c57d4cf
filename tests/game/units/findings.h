#pragma once
#include <gtest/gtest.h>

#include <vector>

// A number that a text tells, and what a fight has shown.
struct Finding {
    const char* what;
    float measured, told;
    float margin = 0.02f;  // part of what is told

    void Check(const std::string& where) const {
        EXPECT_NEAR(measured, told, std::abs(told) * margin + 0.02f) << where << ": " << what;
    }
};
using Findings = std::vector<Finding>;
