#include "battle/units/range.h"

#include "unit_fixture.h"

namespace {
struct Sentry : Component {
    int inside = 0, told = 0;
    void Come(BaseUnit*) { ++inside, ++told; }
    void Leave(BaseUnit*) { --inside, ++told; }
};

struct RangeTest : UnitTest {
    Node& eyes = Node::Make("Range");
    Sentry& guard = eyes.Add<Sentry>();
    Range& range = eyes.Add<Range>();
    RangeTest() {
        eyes.SetLayer(11);
        eyes.Add<Collider>().SetRadius(1);
        range.enemyInRange.Add<&Sentry::Come>(&guard);
        range.enemyOutRange.Add<&Sentry::Leave>(&guard);
    }
};
}  // namespace

TEST_F(RangeTest, TheDeadLeaveAndClosedEyesSeeNobody) {
    BaseUnit &a = Make(), &b = Make();
    Make();
    Pass(0.1);
    EXPECT_EQ(guard.inside, 3);
    EXPECT_EQ(range.First(), &a);
    Hit(a, 1000);
    EXPECT_EQ(range.First(), &b);
    a.SetLayer(0);
    Pass(0.1);
    EXPECT_EQ(guard.inside, 2);
    range.SetOpen(false);
    Pass(0.1);
    EXPECT_EQ(guard.inside, 0);
    b.isDead = true;  // but still there: not worth a word when the eyes open
    const int told = guard.told;
    range.SetOpen(true);
    Pass(0.1);
    EXPECT_EQ(guard.told, told + 1);
    EXPECT_EQ(range.list.size(), 1u);
}

TEST_F(RangeTest, SomeDoNotSeeThoseWhoFly) {
    range.seesFlyers = false;
    BaseUnit &walker = Make(), &flyer = Make();
    flyer.myType = {UnitType::FLY};
    Node::Make("stone").Add<Collider>().GetNode().SetLayer(8);
    Pass(0.1);
    EXPECT_EQ(range.list, std::vector<Ref<BaseUnit>>{&walker});
    walker.GetNode().Recycle();
    Pass(0.1);
    EXPECT_TRUE(range.list.empty()) << "also who went back to his pool has left";
}
