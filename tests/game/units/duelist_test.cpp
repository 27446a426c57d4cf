#include "battle/units/duelist.h"

#include "unit_fixture.h"

namespace {
struct DuelTest : UnitTest {
    struct Fighter : Duelist {
        void OnCancelCombat() override { target = nullptr; }
    };
    Fighter &orc = Make<Fighter>(), &first = Make<Fighter>(), &second = Make<Fighter>();
    DuelTest() {
        first.Engage(orc);
        second.Engage(orc);
    }
};
}  // namespace

TEST_F(DuelTest, AnEnemyHeedsItsBlockerAlone) {
    EXPECT_EQ(orc.target, &first);
    second.ComeClose();
    EXPECT_FALSE(orc.canAttack) << "it waits for its blocker";
    first.ComeClose();
    EXPECT_TRUE(orc.canAttack);
    second.LetGo();
    EXPECT_EQ(orc.target, &first) << "nobody misses a helper";
    first.LetGo();
    EXPECT_FALSE(orc.target);
}

TEST_F(DuelTest, TheNextOneBlocksWhenItsBlockerHasGone) {
    EXPECT_FALSE(second.IsNeeded());
    first.LetGo();
    EXPECT_TRUE(second.IsNeeded());
    second.Engage(orc);
    EXPECT_EQ(orc.target, &second);
    first.Engage(orc);
    orc.BreakFree();
    EXPECT_FALSE(second.target) << "sent away";
    EXPECT_TRUE(first.IsNeeded());
}

// Whoever fights stands where it looks, whatever way it walks; helpers stand behind it.
TEST_F(DuelTest, AnEnemysFrontIsWhereItLooks) {
    struct Looking : Fighter {
        bool right = false;
        bool IsFacingRight() const override { return right; }
    };
    auto& climber = Make<Looking>();
    for (const bool right : {false, true}) {
        climber.right = right;
        climber.target = &first;
        EXPECT_EQ(first.PlaceBeside(climber, 0.6f).x > 0, right);
        EXPECT_EQ(second.PlaceBeside(climber, 0.6f).x > 0, !right);
    }
}

TEST_F(DuelTest, WhoeverComesInSomebodysPlaceHasHisPart) {
    Fighter &young = Make<Fighter>(), &other = Make<Fighter>();
    other.TakeOver(second);
    EXPECT_EQ(orc.target, &first);
    young.TakeOver(first);
    first.LetGo();
    EXPECT_EQ(orc.target, &young) << "the old one has nothing to say any more";
}
