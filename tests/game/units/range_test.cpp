#include "battle/units/range.h"
#include "battle/units/has_range_unit.h"
#include "battle/units/range_melee_attack_unit.h"
#include "unit_fixture.h"

namespace {
struct Sentry : BaseUnit, HasRangeUnit {
    int inside = 0, told = 0;
    void OnDetectEnemyInRange(BaseUnit*) override { ++inside, ++told; }
    void OnEnemyGetOutRange(BaseUnit*) override { --inside, ++told; }
};

struct RangeTest : UnitTest {
    Sentry& guard = Make<Sentry>(100, 10);
    Node& eyes = Node::Make("Range", &guard.GetNode());
    RangeTest() {
        eyes.SetActive(false);
        eyes.SetLayer(11);
        eyes.Add<Collider>().SetRadius(1);
        eyes.Add<Range>();
        eyes.SetActive(true);
    }
};
}  // namespace

TEST_F(RangeTest, TheDeadLeaveAndClosedEyesSeeNobody) {
    BaseUnit &a = Make(), &b = Make();
    Make();
    Pass(0.1);
    EXPECT_EQ(guard.inside, 3);
    Hit(a, 1000);
    a.SetLayer(0);
    Pass(0.1);
    EXPECT_EQ(guard.inside, 2);
    eyes.SetLayer(0);
    Pass(0.1);
    EXPECT_EQ(guard.inside, 0);
    b.isDead = true;  // but still there: not worth a word when the eyes open
    const int told = guard.told;
    eyes.SetLayer(11);
    Pass(0.1);
    EXPECT_EQ(guard.told, told + 1);
}

TEST_F(RangeTest, SwordsDoNotReachThoseWhoFly) {
    eyes.SetActive(false);
    auto& reach = eyes.Add<RangeMeleeAttackUnit>();
    auto& sight = eyes.Add<RangeUnit>();
    eyes.SetActive(true);
    BaseUnit &walker = Make(), &flyer = Make();
    flyer.myType = {UnitType::FLY};
    Node::Make("stone").Add<Collider>().GetNode().SetLayer(8);
    Pass(0.1);
    EXPECT_EQ(reach.list, std::vector<Ref<BaseUnit>>{&walker});
    EXPECT_EQ(sight.list.size(), 2u);
    walker.GetNode().Recycle();
    Pass(0.1);
    EXPECT_TRUE(reach.list.empty()) << "also who went back to his pool has left";
}
