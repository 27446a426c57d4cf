#include "battle/units/stat.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

// Adds and removes three modifiers in every possible order. After each event the stat must equal its base with all
// active modifiers, and in the end exactly its base.
TEST(Stat, ChangesLeaveNoTraceInAnyOrder) {
    struct Modifier {
        float factor, amount;
    };
    const Modifier modifiers[] = {{0.7f, 0}, {1.3f, 2}, {1, -3.1f}};
    std::array<size_t, 6> events{0, 0, 1, 1, 2, 2};
    int orders = 0;
    do {
        Stat stat;
        stat = 17.3f;
        std::array<bool, 3> isActive{};
        for (size_t index : events) {
            isActive[index] = !isActive[index];
            if (isActive[index]) stat.SetModifier(&modifiers[index], modifiers[index].factor, modifiers[index].amount);
            else stat.RemoveModifier(&modifiers[index]);
            float factor = 1, amount = 0;
            for (size_t i = 0; i < 3; ++i)
                if (isActive[i]) factor *= modifiers[i].factor, amount += modifiers[i].amount;
            ASSERT_FLOAT_EQ(stat, 17.3f * factor + amount);
        }
        ASSERT_EQ(stat, 17.3f) << "exactly";
        ++orders;
    } while (std::next_permutation(events.begin(), events.end()));
    EXPECT_EQ(orders, 90);
}

TEST(Stat, StaysWithinItsLimitsAndRemembersTheExcess) {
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
    EXPECT_EQ(interval, 0.05f) << "limits do not apply to the base value";
}

}  // namespace
