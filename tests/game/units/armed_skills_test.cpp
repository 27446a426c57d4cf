// What a hero has counted or earned for his next blow goes with him when he falls.
#include "base/chance.h"
#include "base/types/hero_type.h"
#include "hero_fixture.h"

namespace {

struct ArmedSkills : testing::Test, HeroField {
    ArmedSkills() : HeroField(GameMode::HERO_TRIAL) {}

    // His first blows against somebody whom he cannot fell, once all that waits only for its time is ready: which of
    // them are skills depends on nothing but what he brings along from his last life.
    std::string NextLife(BaseHero& hero) {
        for (; !hero.isDead; Pass(1)) Hit(hero, 1e9f);
        hero.timeReviveCurrent = 1e6f;
        Pass(100);
        constexpr long kLooksMeetFrames = 6;
        while (std::lround(program.world.clock.now * 60) % kLooksMeetFrames) Pass(1 / 60.0f);
        Chance::Seed(3);
        hero.GetNode().SetPosition({});
        hero.Revive();
        BaseEnemy& goblin = Goblin({-0.9f, 0}, 1e7f, 1);
        std::string blows, last;
        for (int frame = 0, left = 3; frame < 10 * 60 && left > 0; ++frame) {
            Pass(1 / 60.0f);
            const std::string clip = hero.myAnim->Current();
            if (std::exchange(last, clip) == clip || clip == "idle" || clip == "move" || clip == "die") continue;
            blows += clip.starts_with("attack") ? "blow " : clip + " ";
            --left;
        }
        goblin.GetNode().Destroy();
        return blows;
    }
};

}  // namespace

TEST_F(ArmedSkills, BeginAnewWithTheirHero) {
    for (int id = 0; id < int(HeroType::None); ++id) {
        if (id == int(HeroType::Cobble)) continue;
        BaseHero& hero = Hero(id);
        Pass(0.1f);
        const std::string first = NextLife(hero);
        for (const float seconds : {1.5f, 3.0f, 4.5f, 6.0f}) {
            BaseEnemy& goblin = Goblin({-0.9f, 0}, 1e7f, 1);
            Pass(seconds);
            Hit(goblin, 1e9f, AttackType::AOE, &hero);
            EXPECT_EQ(NextLife(hero), first) << "hero " << id << " after " << seconds << " s";
        }
        HeroSpawner::PushHero(&hero);
    }
}
