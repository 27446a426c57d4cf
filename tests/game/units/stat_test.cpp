#include "battle/units/stat.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

// Three changes, of which each comes and goes once: in every order of these six events the number is what those who are
// there make of its base, and its base in the end.
TEST(Stat, ChangesLeaveNoTraceInAnyOrder) {
    struct Maker {
        float factor, amount;
    };
    const Maker makers[] = {{0.7f, 0}, {1.3f, 2}, {1, -3.1f}};
    std::array<size_t, 6> events{0, 0, 1, 1, 2, 2};
    int orders = 0;
    do {
        Stat stat;
        stat = 17.3f;
        std::array<bool, 3> isHere{};
        for (size_t who : events) {
            isHere[who] = !isHere[who];
            if (isHere[who]) stat.SetModifier(&makers[who], makers[who].factor, makers[who].amount);
            else stat.RemoveModifier(&makers[who]);
            float factor = 1, amount = 0;
            for (size_t i = 0; i < 3; ++i)
                if (isHere[i]) factor *= makers[i].factor, amount += makers[i].amount;
            ASSERT_FLOAT_EQ(stat, 17.3f * factor + amount);
        }
        ASSERT_EQ(stat, 17.3f) << "exactly";
        ++orders;
    } while (std::next_permutation(events.begin(), events.end()));
    EXPECT_EQ(orders, 90);
}

TEST(Stat, KeepsItsLimitsAndRemembersWhatLiesBeyond) {
    Stat interval(0.125f, 8);
    interval = 1;
    int quick = 0, slow = 0;
    interval.Multiply(&quick, 0.05f);
    EXPECT_EQ(interval, 0.125f);
    interval.Multiply(&slow, 10);
    EXPECT_FLOAT_EQ(interval, 0.5f);
    interval.RemoveModifier(&quick);
    EXPECT_EQ(interval, 8);
    interval = 0.05f;
    interval.RemoveModifier(&slow);
    EXPECT_EQ(interval, 0.05f) << "a base is its own";
}

}  // namespace
