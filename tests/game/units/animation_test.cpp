#include "app/program.h"
#include "picture/headless.h"
#include "unit_fixture.h"

struct AnimationTest : UnitTest {
    UnitAnimation& anim = Node::Make("unit").Add<UnitAnimation>();
};

TEST_F(AnimationTest, IdleWaitsForABlowAndWalkingDoesNot) {
    anim.SetTrigger("move");
    anim.SetTrigger("attack1");
    EXPECT_EQ(anim.Tag(), "attack");
    anim.SetTrigger("idle0");
    EXPECT_EQ(anim.Current(), "attack1");
    Pass(1.1);
    EXPECT_EQ(anim.Current(), "idle");
    anim.SetTrigger("attack0");
    anim.SetTrigger("move0");
    EXPECT_EQ(anim.Current(), "move");
}

TEST_F(AnimationTest, OnlyBlowsBecomeFaster) {
    anim.attackSpeed = 4;
    anim.SetTrigger("attack");
    Pass(0.3);
    EXPECT_EQ(anim.Tag(), "idle");
    anim.SetTrigger("skill2");
    Pass(0.3);
    EXPECT_EQ(anim.Tag(), "skill");
    anim.speed = 0;
    Pass(5);
    EXPECT_EQ(anim.Tag(), "skill") << "held still";
}

TEST(Feet, KeepToTheGround) {
    Program program(MakeHeadlessRenderer(160, 90), CONTENT);
    Node& node = Node::Make("walker");
    node.SetActive(false);
    auto& anim = node.Add<UnitAnimation>();
    anim.figure = "Figures/footman";
    node.SetActive(true);
    anim.SetTrigger("move");
    const float oneSecond = anim.Stride();
    ASSERT_GT(oneSecond, 0);
    // The same way takes the same part of a step, however slowly somebody walks.
    std::vector<float> steps;
    for (const float speed : {0.3f, 1.1f}) {
        const float before = anim.Progress();
        for (float way = 0; way < oneSecond / 5; way += speed / 60) {
            node.SetPosition(Vec2(node.Position()) + Vec2{speed / 60, 0});
            program.world.Frame(1 / 60.f);
        }
        const float step = anim.Progress() - before;
        steps.push_back(step < 0 ? step + 1 : step);
    }
    EXPECT_GT(steps[0], 0.1f);
    EXPECT_NEAR(steps[0], steps[1], 0.05f);
}
