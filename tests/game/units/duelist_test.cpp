#include "battle/units/melee_unit.h"

#include "unit_fixture.h"

namespace {
struct DuelTest : UnitTest {
    struct Fighter : MeleeUnit {
        void CancelCombat() override { target = nullptr; }
    };
    Fighter &orc = MakeUnit<Fighter>(), &first = MakeUnit<Fighter>(), &second = MakeUnit<Fighter>();
    DuelTest() {
        first.Engage(orc);
        second.Engage(orc);
    }
};
}  // namespace

TEST_F(DuelTest, EnemiesTargetOnlyTheirBlocker) {
    EXPECT_EQ(orc.target, &first);
    second.StartMelee();
    EXPECT_FALSE(orc.canAttack) << "the orc waits for its blocker";
    first.StartMelee();
    EXPECT_TRUE(orc.canAttack);
    second.LeaveFight();
    EXPECT_EQ(orc.target, &first) << "a helper may leave";
    first.LeaveFight();
    EXPECT_FALSE(orc.target);
}

TEST_F(DuelTest, HelpersTakeOverWhenTheBlockerLeaves) {
    EXPECT_FALSE(second.IsBlockerNeeded());
    first.LeaveFight();
    EXPECT_TRUE(second.IsBlockerNeeded());
    second.Engage(orc);
    EXPECT_EQ(orc.target, &second);
    first.Engage(orc);
    orc.BreakFree();
    EXPECT_FALSE(second.target) << "the enemy made its blocker leave";
    EXPECT_TRUE(first.IsBlockerNeeded());
}

// The front of an enemy is the side that it faces, whichever way it walks. Helpers stand behind it.
TEST_F(DuelTest, TheFrontOfAnEnemyIsWhereItFaces) {
    struct Looking : Fighter {
        bool right = false;
        bool IsFacingRight() const override { return right; }
    };
    auto& climber = MakeUnit<Looking>();
    for (const bool right : {false, true}) {
        climber.right = right;
        climber.target = &first;
        EXPECT_EQ(first.PositionBeside(climber, 0.6f).x > 0, right);
        EXPECT_EQ(second.PositionBeside(climber, 0.6f).x > 0, !right);
    }
}

TEST_F(DuelTest, ReplacementsTakeOverTheRoleInTheFight) {
    Fighter &young = MakeUnit<Fighter>(), &other = MakeUnit<Fighter>();
    other.TakeOverFight(second);
    EXPECT_EQ(orc.target, &first);
    young.TakeOverFight(first);
    first.LeaveFight();
    EXPECT_EQ(orc.target, &young) << "the replaced fighter has no part in the fight any more";
}
