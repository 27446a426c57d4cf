// A hero who dies must lose everything that was counted or earned for the next attack.
#include "base/random.h"
#include "base/types/hero_type.h"
#include "test_battlefield.h"

namespace {

struct ArmedSkills : testing::Test, TestBattlefield {
    ArmedSkills() : TestBattlefield(GameMode::HERO_TRIAL) {}

    // Returns the hero's first animations after reviving, against an enemy that survives them. By then all cooldowns
    // are over, so only something that was left from the last life can change which of them are skills.
    std::string AttacksAfterRevive(BaseHero& hero) {
        for (; !hero.isDead; RunSeconds(1)) DealDamage(hero, 1e9f);
        hero.remainingReviveTime = 1e6f;
        RunSeconds(100);
        constexpr long kFramesPerCycle = 6;  // then frames and physics steps coincide again
        while (std::lround(program.world.clock.now * 60) % kFramesPerCycle) RunSeconds(1 / 60.0f);
        Random::Seed(3);
        hero.GetNode().SetPosition({});
        hero.Revive();
        BaseEnemy& goblin = SpawnGoblin({-0.9f, 0}, 1e7f, 1);
        std::string attacks, last;
        for (int frame = 0, left = 3; frame < 10 * 60 && left > 0; ++frame) {
            RunSeconds(1 / 60.0f);
            const std::string clip = hero.myAnim->CurrentClip();
            if (std::exchange(last, clip) == clip || clip == "idle" || clip == "move" || clip == "die") continue;
            if (hero.id == int(HeroType::Garrick) && clip == "skill2") continue;  // calls missing wolf cubs in any life
            attacks += clip.starts_with("attack") ? "blow " : clip + " ";
            --left;
        }
        goblin.GetNode().Destroy();
        return attacks;
    }
};

}  // namespace

TEST_F(ArmedSkills, AreResetWhenTheHeroRevives) {
    for (int id = 0; id < int(HeroType::None); ++id) {
        if (id == int(HeroType::Cobble)) continue;
        BaseHero& hero = SpawnHero(id);
        RunSeconds(0.1f);
        const std::string first = AttacksAfterRevive(hero);
        for (const float seconds : {1.5f, 3.0f, 4.5f, 6.0f}) {
            BaseEnemy& goblin = SpawnGoblin({-0.9f, 0}, 1e7f, 1);
            RunSeconds(seconds);
            DealDamage(goblin, 1e9f, AttackType::AOE, &hero);
            EXPECT_EQ(AttacksAfterRevive(hero), first) << "hero " << id << " after " << seconds << " s";
        }
        HeroSpawner::ReturnHero(&hero);
    }
}
