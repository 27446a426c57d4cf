#include "../units/test_battlefield.h"
#include "base/types/hero_type.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/statuses/affect_stat_effect.h"
#include "battle/statuses/healing_effect.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle_run.h"
#include "ids/effect_id.h"
#include "ids/enemy_id.h"

namespace {

struct BossSkills : testing::Test, TestBattlefield {
    BossSkills() : TestBattlefield(GameMode::HERO_TRIAL) {}
};

// The hero starts to block the king, but turns away before arriving.
TEST_F(BossSkills, KingLeapsAfterAHeroTurnsAwayBeforeBlockingHim) {
    BaseEnemy& king = SpawnGoblin({0, 0}, 1000, 0, EnemyId::KING_DORMUND);
    BaseHero& hero = SpawnHero(int(HeroType::Wren), {3, 0});
    hero.Block(king);
    RunSeconds(0.2f);
    hero.OrderMove({4, 0, 0});
    RunSeconds(0.2f);
    EXPECT_TRUE(king.CanUseSkill());
}

// Where the road bends, a victim may have stood behind her. It may fall at any moment of the skill.
TEST_F(BossSkills, GrannySpindleTurnsToHerRoadAfterHerSkill) {
    auto road = std::make_shared<Lane>();
    road->AddPoint({-1, 0}), road->AddPoint({0, 0}), road->AddPoint({20, 0});
    for (const float progress : {0.f, 0.985f}) {
        BaseEnemy& granny = SpawnGoblin({0, 0}, 1000, 0, EnemyId::GRANNY_SPINDLE);
        granny.Init(road);
        granny.GetNode().SetPosition({0, 0, 0});
        granny.aiState = AI_STATE::ATTACK;
        granny.canAttack = false;
        granny.Face({-1, 0, 0});
        granny.FindSkill(0)->PlaySkill();
        while (granny.myAnim->ClipProgress() < progress) RunSeconds(1 / 60.0f);
        UpdateManager::Instance().Update();
        granny.CancelCombat();
        program.world.RunFrame(1 / 60.0f);
        for (; granny.IsCasting(); RunSeconds(1 / 60.0f)) ASSERT_FALSE(granny.IsFacingRight()) << progress;
        RunSeconds(1);
        EXPECT_TRUE(granny.IsMoving() && granny.IsFacingRight()) << progress;
    }
}

TEST_F(BossSkills, OldAvalancheKeepsHisArmorDuringIceAge) {
    BaseEnemy& avalanche = SpawnGoblin({0, 0}, 1000, 0, EnemyId::OLD_AVALANCHE);
    const float armor = avalanche.armor;
    const auto strip = [&] {
        AffectStatEffect::ChangeStat(avalanche, EFFECT_TYPE::ARMOR, StatType::ARMOR, {.amount = -10}, 1);
        return armor - avalanche.armor;
    };
    RunSeconds(0.1f);
    avalanche.FindSkill(0)->PlaySkill();
    RunSeconds(0.5f);
    EXPECT_EQ(strip(), 0);
    RunSeconds(3);
    EXPECT_EQ(strip(), 10) << "the ice age is over";
}

// The ropes need time to reach their victims. Only then the damage begins, and it must last its full time, except for
// those who are freed earlier.
TEST_F(BossSkills, QueensRopesDealDamageForTheirFullDuration) {
    BaseEnemy& queen = SpawnGoblin({0, 0}, 1e6f, 0, EnemyId::QUEEN_WILLOWMERE);
    struct HitCounter : Engine::Tracked {
        int hits = 0;
        void HandleOnTakeDamage(const ::Hit& hit) { hits += hit.attackType == AttackType::DAMAGE_OVER_TIME; }
    } held, freed;
    BaseHero &wren = SpawnHero(int(HeroType::Wren), {1.5f, 0}), &bram = SpawnHero(int(HeroType::Bram), {1.5f, 0.5f});
    wren.canFight = bram.canFight = false;
    wren.onTakeDamage.Add<&HitCounter::HandleOnTakeDamage>(&held);
    bram.onTakeDamage.Add<&HitCounter::HandleOnTakeDamage>(&freed);
    const BaseEnemySkill& ropes = *queen.FindSkill(2);
    queen.FindSkill(2)->PlaySkill();
    for (int i = 0; i < 300 && !freed.hits; ++i) RunSeconds(1 / 60.0f);
    bram.RemoveDebuffs();
    RunSeconds(9);
    EXPECT_EQ(held.hits, int(ropes.data.time / ropes.data.timePerTime));
    EXPECT_EQ(freed.hits, 1);
}

TEST_F(BossSkills, HealsAreShownInALoopOrOneByOne) {
    BaseEnemy& goblin = SpawnGoblin({0, 0});
    goblin.health /= 2;
    for (const auto id : {EffectId::WILLOWMERE_HEALING_BUFF, EffectId::REGEN_1}) {
        auto* healing = EffectSpawner::GetEffect<HealingEffect>(id);
        healing->SetHealingData(&goblin, 10, 5);
        healing->Init();
        const PooledRef<Effect> first = healing->Picture();
        RunSeconds(1.5f);
        EXPECT_TRUE(healing->Picture());
        EXPECT_EQ(healing->Picture() == first.Get(), id == EffectId::WILLOWMERE_HEALING_BUFF);
        healing->Remove();
    }
}

TEST_F(BossSkills, MotherGloamFacesTheVictimOfHerMeteors) {
    BaseEnemy& gloam = SpawnGoblin({0, 0}, 1e6f, 0, EnemyId::MOTHER_GLOAM);
    BaseHero& hero = SpawnHero(int(HeroType::Wren));
    for (const float x : {1.5f, -1.5f}) {
        hero.GetNode().SetPosition({x, 0});
        RunSeconds(0.1f);
        gloam.FindSkill(0)->PlaySkill();
        EXPECT_EQ(gloam.IsFacingRight(), x > 0);
    }
}

TEST(MotherGloam, RaisesDeadSoldiersButNotThoseOfSoldTowers) {
    BattleRun run(36);
    BaseEnemy& gloam = *EnemySpawner::Instance->GetEnemy(EnemyId::MOTHER_GLOAM);
    gloam.Init(Battle::Current().map->GateLane(0, LANE::RIGHT));
    gloam.SetImmortal(true);
    run.Run(1);
    auto& barracks = *run.BuildTower(0, 1)->As<BarrackTower>();
    const Vec3 post = barracks.barrackRallyModule.rallyPoint;
    const MapController& map = *Battle::Current().map;
    const int road = map.NearestGate(post);
    gloam.gate = road ? 0 : 1;
    gloam.lane = nullptr;
    gloam.GetNode().SetPosition(post + Vec3(0.3f, 0));
    BaseEnemySkill& raising = *gloam.FindSkill(2);
    raising.SetReady(true);
    raising.data.ratio = 100;
    run.Run(1);
    struct SpawnCounter : Engine::Tracked {
        int spawned = 0;
        LaneRef lane;
        void HandleNewEnemySpawned(BaseEnemy* enemy) {
            ++spawned;
            lane = enemy->lane;
        }
    } count;
    BattleEvents::NewEnemySpawned.Add<&SpawnCounter::HandleNewEnemySpawned>(&count);
    barracks.troops[0]->ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
    run.Run(3);
    EXPECT_EQ(count.spawned, 1);
    EXPECT_TRUE(std::ranges::count(map.AllLanes()[size_t(road)].lanes, count.lane))
        << "it would walk across the map to the boss's road";
    barracks.OnSell();
    run.Run(3);
    EXPECT_EQ(count.spawned, 1);
}

}  // namespace
