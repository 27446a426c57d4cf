#include "battle/units/detection_range.h"

#include "unit_fixture.h"

namespace {
struct RangeListener : Component {
    int inside = 0, eventCount = 0;
    void OnEnter(BaseUnit*) { ++inside, ++eventCount; }
    void OnLeave(BaseUnit*) { --inside, ++eventCount; }
};

struct RangeTest : UnitTest {
    Node& rangeNode = Node::Make("Range");
    RangeListener& listener = rangeNode.Add<RangeListener>();
    DetectionRange& range = rangeNode.Add<DetectionRange>();
    RangeTest() {
        rangeNode.SetLayer(11);
        rangeNode.Add<Collider>().SetRadius(1);
        range.unitEntered.Add<&RangeListener::OnEnter>(&listener);
        range.unitLeft.Add<&RangeListener::OnLeave>(&listener);
    }
};
}  // namespace

TEST_F(RangeTest, DeadUnitsLeaveAndADisabledRangeDetectsNothing) {
    BaseUnit &a = MakeUnit(), &b = MakeUnit();
    MakeUnit();
    RunSeconds(0.1);
    EXPECT_EQ(listener.inside, 3);
    EXPECT_EQ(range.FindFirst(), &a);
    DealDamage(a, 1000);
    EXPECT_EQ(range.FindFirst(), &b);
    a.SetLayer(0);
    RunSeconds(0.1);
    EXPECT_EQ(listener.inside, 2);
    range.SetDetecting(false);
    RunSeconds(0.1);
    EXPECT_EQ(listener.inside, 0);
    b.isDead = true;  // a dead unit must not be reported when detection starts again
    const int eventsBefore = listener.eventCount;
    range.SetDetecting(true);
    RunSeconds(0.1);
    EXPECT_EQ(listener.eventCount, eventsBefore + 1);
    EXPECT_EQ(range.units.size(), 1u);
}

TEST_F(RangeTest, RangesCanIgnoreFlyers) {
    range.seesFlyers = false;
    BaseUnit &walker = MakeUnit(), &flyer = MakeUnit();
    flyer.myType = {UnitType::FLY};
    Node::Make("stone").Add<Collider>().GetNode().SetLayer(8);
    RunSeconds(0.1);
    EXPECT_EQ(range.units, std::vector<Ref<BaseUnit>>{&walker});
    walker.GetNode().Recycle();
    RunSeconds(0.1);
    EXPECT_TRUE(range.units.empty()) << "a unit that went back to its pool has left the range";
}
