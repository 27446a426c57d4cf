#include "../units/hero_fixture.h"
#include "base/types/hero_type.h"
#include "battle/enemies/base_enemy_skill.h"
#include "ids/enemy_id.h"

namespace {

struct BossSkills : testing::Test, HeroField {
    BossSkills() : HeroField(GameMode::HERO_TRIAL) {}
};

// Somebody runs up to him and turns away before he has come close.
TEST_F(BossSkills, WhoeverOnlySeemedToBlockTheKingDoesNotKeepHimFromLeaping) {
    BaseEnemy& king = Goblin({0, 0}, 1000, 0, EnemyId::KING_DORMUND);
    BaseHero& hero = Hero(int(HeroType::Wren), {3, 0});
    hero.Block(king);
    Pass(0.2f);
    hero.HandleOnSelectPosition({4, 0, 0});
    Pass(0.2f);
    EXPECT_TRUE(king.CheckCanSkill());
}

}  // namespace
