// Whoever comes back is as good as new, whatever befell him when he went.
#include "base/types/hero_type.h"
#include "battle/statuses/afflict.h"
#include "hero_fixture.h"

namespace {

struct NextLife : testing::Test, HeroField {
    NextLife() : HeroField(GameMode::HERO_TRIAL) {}
    static void Fell(BaseUnit& unit) {
        unit.EventGetAttacked({BaseUnit::kKnockOut, DamageType::KO, AttackType::DAMAGE_OVER_TIME});
    }
};

// Whom Celandine brings back at once may cast again before his last cast would have been over.
TEST_F(NextLife, WhoFellWhileHeCastCanBeHarmedAfterwards) {
    for (const HeroType type : {HeroType::Bram, HeroType::Mortimer, HeroType::Nimbus, HeroType::Tavish,
                                HeroType::Isolde}) {
        BaseHero& hero = Hero(int(type));
        Pass(0.1f);
        for (int life = 0; life < 2; ++life) {
            hero.Skill(hero.Position() + Vec3{-1, 0, 0});
            Pass(0.3f);
            Fell(hero);
            if (hero.isDead) hero.Revive();
        }
        Pass(4);
        EXPECT_TRUE(hero.movementModule->canControl) << int(type);
        Afflict::Slow(hero, 50, 1);
        EXPECT_FALSE(hero.myEffects.empty()) << int(type);
        HeroSpawner::PushHero(&hero);
    }
}

}  // namespace
