#include "app/program.h"
#include "battle/towers/tower_shooter.h"
#include "picture/headless.h"
#include "unit_fixture.h"

struct AnimationTest : UnitTest {
    UnitAnimation& anim = Node::Make("unit").Add<UnitAnimation>();
};

TEST_F(AnimationTest, IdleWaitsForTheEndOfAnAttackAndWalkingDoesNot) {
    anim.SetTrigger("move");
    anim.SetTrigger("attack1");
    EXPECT_EQ(anim.CurrentTag(), "attack");
    anim.SetTrigger("idle0");
    EXPECT_EQ(anim.CurrentClip(), "attack1");
    RunSeconds(1.1);
    EXPECT_EQ(anim.CurrentClip(), "idle");
    anim.SetTrigger("attack0");
    anim.SetTrigger("move0");
    EXPECT_EQ(anim.CurrentClip(), "move");
}

TEST_F(AnimationTest, OnlyAttackClipsBecomeFaster) {
    anim.attackSpeed = 4;
    anim.SetTrigger("attack");
    RunSeconds(0.3);
    EXPECT_EQ(anim.CurrentTag(), "idle");
    anim.SetTrigger("skill2");
    RunSeconds(0.3);
    EXPECT_EQ(anim.CurrentTag(), "skill");
    anim.speed = 0;
    RunSeconds(5);
    EXPECT_EQ(anim.CurrentTag(), "skill") << "the animation stands still";
}

TEST(Feet, DoNotSlide) {
    Program program(MakeHeadlessRenderer(160, 90), CONTENT);
    Node& node = Node::Make("walker");
    node.SetActive(false);
    auto& anim = node.Add<UnitAnimation>();
    anim.figure = "Figures/footman";
    node.SetActive(true);
    anim.SetTrigger("move");
    const float oneSecond = anim.GroundSpeed();
    ASSERT_GT(oneSecond, 0);
    // At any speed, the same distance must take the same part of a step.
    std::vector<float> steps;
    for (const float speed : {0.3f, 1.1f}) {
        const float before = anim.ClipProgress();
        for (float distance = 0; distance < oneSecond / 5; distance += speed / 60) {
            node.SetPosition(Vec2(node.Position()) + Vec2{speed / 60, 0});
            program.world.RunFrame(1 / 60.f);
        }
        const float step = anim.ClipProgress() - before;
        steps.push_back(step < 0 ? step + 1 : step);
    }
    EXPECT_GT(steps[0], 0.1f);
    EXPECT_NEAR(steps[0], steps[1], 0.05f);
}

// Aiming changes where a missile is drawn, but not its flight.
TEST(TowerShooters, AimUpAndDown) {
    Program program(MakeHeadlessRenderer(160, 90), CONTENT);
    const auto make = [](const std::string& name) {
        return Instantiate(*World::Get().templates.Get("Towers/" + name), nullptr).Get<TowerShooter>();
    };
    BaseUnit& enemy = *make("WoodElf");
    for (const char* name :
         {"WoodElf", "HighElf", "NightElf", "Moonhunter", "Mage", "Druid", "MasterCinder", "SisterRime"}) {
        float lastHeight = 10;
        std::set<float> realHeights;
        for (const auto& [place, ending] :
             {std::pair(Vec2{0.5f, 2}, "_up"), {Vec2{2, 0.5f}, ""}, {Vec2{0.5f, -2}, "_down"}}) {
            TowerShooter& shooter = *make(name);
            enemy.GetNode().SetPosition(place);
            shooter.AimAt(enemy);
            shooter.myAnim->Play("attack");
            const std::string clip = shooter.myAnim->CurrentMotion()->name;
            EXPECT_EQ(clip.substr(std::min({clip.find("_up"), clip.find("_down"), clip.size()})), ending) << name;
            for (int i = 0; i < 7; ++i) program.world.RunFrame(0.055f);  // until just before the clip's own shot
            shooter.Attack();
            const auto isMissile = [](const Drawable* one) {
                return one->As<Effect>() && one->As<Effect>()->isMissile;
            };
            const Drawable& missile = **std::ranges::find_if(Drawable::All(), isMissile);
            const float height = (missile.Bounds().from.y + missile.Bounds().to.y) / 2;
            EXPECT_LT(height, lastHeight - 0.05f) << name << ending;
            lastHeight = height;
            realHeights.insert(missile.GetNode().Position().y);
            BulletSpawner::RemoveAllActive();
            shooter.GetNode().Destroy();
            for (int i = 0; i < 30; ++i) program.world.RunFrame(0.1f);  // until the missile's picture is gone, too
        }
        EXPECT_EQ(realHeights.size(), 1) << name;
    }
}
