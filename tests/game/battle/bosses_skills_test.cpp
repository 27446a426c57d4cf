#include "../units/hero_fixture.h"
#include "base/types/hero_type.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/statuses/affect_stat_effect.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle_run.h"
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

TEST_F(BossSkills, NobodyStripsOldAvalancheDuringHisIceAge) {
    BaseEnemy& avalanche = Goblin({0, 0}, 1000, 0, EnemyId::OLD_AVALANCHE);
    const float armor = avalanche.armor;
    const auto strip = [&] {
        AffectStatEffect::Affect(avalanche, EFFECT_TYPE::ARMOR, StatType::ARMOR, {.amount = -10}, 1);
        return armor - avalanche.armor;
    };
    Pass(0.1f);
    avalanche.GetSkill(0)->PlaySkill();
    Pass(0.5f);
    EXPECT_EQ(strip(), 0);
    Pass(3);
    EXPECT_EQ(strip(), 10) << "it is over";
}

// The ropes fly to them first; from then on they are hurt as often as it says.
TEST_F(BossSkills, TheQueensRopesHurtAllTheirTime) {
    BaseEnemy& queen = Goblin({0, 0}, 1e6f, 0, EnemyId::QUEEN_WILLOWMERE);
    BaseHero& hero = Hero(int(HeroType::Wren), {1.5f, 0});
    hero.canFight = false;
    struct Count : Engine::Tracked {
        int hits = 0;
        void HandleOnTakeDamage(const ::Hit& hit) { hits += hit.kind == AttackType::DAMAGE_OVER_TIME; }
    } count;
    hero.onTakeDamage.Add<&Count::HandleOnTakeDamage>(&count);
    const BaseEnemySkill& ropes = *queen.GetSkill(2);
    queen.GetSkill(2)->PlaySkill();
    Pass(9);
    EXPECT_EQ(count.hits, int(ropes.data.time / ropes.data.timePerTime));
}

TEST(MotherGloam, RaisesTheFallenButNotTheSold) {
    BattleRun run(36);
    BaseEnemy& gloam = *EnemySpawner::Instance->GetEnemy(EnemyId::MOTHER_GLOAM);
    gloam.Init(Battle::Now().map->GetWayPoint(0, LANE::RIGHT));
    gloam.SetImmortal(true);
    run.Run(1);
    auto& barracks = *run.Build(0, 1)->As<BarrackTower>();
    const Vec3 post = barracks.barrackRallyModule.rallyPoint;
    gloam.path = nullptr;
    gloam.GetNode().SetPosition(post + Vec3(0.3f, 0));
    BaseEnemySkill& raising = *gloam.GetSkill(2);
    raising.SetReady(true);
    raising.data.ratio = 100;
    run.Run(1);
    struct Count : Engine::Tracked {
        int risen = 0;
        void HandleNewEnemySpawned(BaseEnemy*) { ++risen; }
    } count;
    BattleNews::NewEnemySpawned.Add<&Count::HandleNewEnemySpawned>(&count);
    barracks.troops[0]->EventGetAttacked({BaseUnit::kKnockOut, DamageType::KO, AttackType::AOE});
    run.Run(3);
    EXPECT_EQ(count.risen, 1);
    barracks.OnSell();
    run.Run(3);
    EXPECT_EQ(count.risen, 1);
}

}  // namespace
