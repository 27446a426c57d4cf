#include "app/program.h"
#include "base/layer_constants.h"
#include "base/local_storage.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/statuses/afflict.h"
#include "battle/tower_slot.h"
#include "battle/towers/ancient_of_fire_data.h"
#include "battle/towers/ancient_of_fire_golem_tower.h"
#include "battle/towers/ancient_of_fire_skill0.h"
#include "battle/towers/ancient_of_fire_skill1.h"
#include "battle/towers/soldiers/golem_minion.h"
#include "battle/towers/tower_spawner.h"
#include "design/game_tables.h"
#include "ids/effect_id.h"
#include "picture/headless.h"
#include "player/profile.h"

#include <gtest/gtest.h>

namespace {
struct FireGolem : testing::Test {
    LocalStorage settings;
    Program program{MakeHeadlessRenderer(320, 180), CONTENT};
    EnemySpawner& spawner = Node::Make("Enemies").Add<EnemySpawner>();
    AncientOfFireGolemTower* tower = nullptr;
    AncientOfFireSkill0* golems = nullptr;

    FireGolem() {
        static const bool isLoaded =
            (GameTables::Instance().LoadDesignTables([](const std::string& key) { return key; }), true);
        (void)isLoaded;
        PlayerProfile::Unload();
        spawner.LoadEnemyData();
        auto& slot = Node::Make("slot").Add<TowerSlot>();
        slot.defaultRallyPoint = {2, 0};
        BaseTower* before = TowerSpawner::GetTower(3, 2, 0);
        slot.myTower = before;
        before->InitTower(&slot);
        const auto& next = before->nextLevelTowers;
        const auto branch =
            std::find_if(next.begin(), next.end(), [](const BaseTower* one) { return one && one->branch == 2; });
        before->UpgradeTo(int(branch - next.begin()));
        tower = slot.myTower->As<AncientOfFireGolemTower>();
        golems = tower->Get<AncientOfFireSkill0>();
    }
    ~FireGolem() override { UpdateManager::Instance().Clear(); }

    BaseEnemy& SpawnGoblin(Vec2 place) {  // stands still, since it has no lane
        BaseEnemy& one = *spawner.GetEnemy(0);
        one.GetNode().SetPosition({place.x, place.y, place.y / 10});
        one.maxHealth = 1e6f;
        one.minDamage = one.maxDamage = 0;
        one.Init(LaneRef());
        return one;
    }
    void RunSeconds(float seconds) {  // in frames of 1/50 s
        for (int i = 0; i < int(seconds * 50 + 0.5f); ++i) {
            UpdateManager::Instance().Update();
            program.world.RunFrame(0.02f);
        }
    }
    static void Kill(BaseUnit& victim) { victim.ReceiveAttack({1e7f, DamageType::DIRECT, AttackType::AOE}); }
};
}  // namespace

TEST_F(FireGolem, TheFirstSkillLevelSummonsAGolemWithARallyPoint) {
    RunSeconds(1);
    EXPECT_TRUE(golems->activeMinions.empty());
    tower->UpgradeSkill(0);
    RunSeconds(0.7f);
    ASSERT_EQ(golems->activeMinions.size(), 1u);
    const GolemMinion& minion = *golems->activeMinions[0];
    EXPECT_EQ(minion.GetNode().Layer(), LayerConstants::DEFAULT)
        << "enemies cannot detect a golem that is still appearing";
    RunSeconds(3);
    EXPECT_EQ(minion.GetNode().Layer(), LayerConstants::ALLY);
    const Vec3 post = minion.Position();
    EXPECT_NEAR(post.x, 2 + 1, 0.5f);
    tower->HandleOnRallyPointChosen({0, 1}, false);
    RunSeconds(1);
    EXPECT_EQ(minion.Position().x, post.x);
    tower->HandleOnRallyPointChosen({0, 1}, true);
    RunSeconds(5);
    EXPECT_NEAR(minion.Position().x, post.x - 2, 0.01f);
    EXPECT_NEAR(minion.Position().y, post.y + 1, 0.01f);
    tower->OnSell();
    EXPECT_FALSE(minion.IsActive());
}

TEST_F(FireGolem, ACursedGolemStaysHiddenOnItsWayToANewRallyPoint) {
    tower->UpgradeSkill(0);
    RunSeconds(4);
    const GolemMinion& minion = *golems->activeMinions[0];
    auto* curse = EffectSpawner::GetEffect<StatusEffect>(EffectId::WILLOWMERE_DYNAMIC_DEBUFF);
    curse->SetData(golems->activeMinions[0], 3);
    curse->Init();
    tower->HandleOnRallyPointChosen({0, 1}, true);
    RunSeconds(1);
    EXPECT_FALSE(minion.IsDetectable()) << "enemies would attack it beside its skeleton";
    RunSeconds(3);
    EXPECT_TRUE(minion.IsDetectable());
}

TEST_F(FireGolem, AttacksAtItsStatedInterval) {
    BaseEnemy& goblin = SpawnGoblin({1.5f, 0});
    RunSeconds(tower->attackInterval);
    int throws = 0;
    float health = goblin.health;
    for (int i = 0; i < int(10 * tower->attackInterval * 50); ++i) {
        RunSeconds(0.02f);
        if (std::exchange(health, goblin.health) > goblin.health) ++throws;
    }
    EXPECT_NEAR(throws, 10, 1);
}

TEST_F(FireGolem, SummonsNothingDuringAnAttack) {
    tower->UpgradeSkill(0);
    RunSeconds(1);
    Kill(*golems->activeMinions[0]);
    RunSeconds(4);
    SpawnGoblin({1.5f, 0});
    for (int i = 0; i < 200 && !tower->myAnim->IsPlaying("attack"); ++i) RunSeconds(0.02f);
    tower->mySkills[0].isReady = true;
    RunSeconds(0.1f);
    EXPECT_TRUE(tower->myAnim->IsPlaying("attack"));
    RunSeconds(3);
    EXPECT_EQ(golems->activeMinions.size(), 1u);
}

TEST_F(FireGolem, FinishesItsAttackBeforeUsingANewSkill) {
    SpawnGoblin({1.5f, 0});
    for (int i = 0; i < 200 && !tower->myAnim->IsPlaying("attack"); ++i) RunSeconds(0.02f);
    tower->UpgradeSkill(0);
    EXPECT_TRUE(tower->myAnim->IsPlaying("attack"));
    RunSeconds(3);
    EXPECT_EQ(golems->activeMinions.size(), 1u);
}

TEST_F(FireGolem, HigherLevelsHealTheGolemAndSummonASecondOne) {
    tower->UpgradeSkill(0);
    RunSeconds(2);
    GolemMinion& first = *golems->activeMinions[0];
    const float health = first.maxHealth;
    first.health = 1;
    tower->isSilenced = true;
    tower->UpgradeSkill(0);
    EXPECT_GT(first.health, health);
    const auto* skill = tower->mySkills[0].FindUnlocked<AncientOfFireSkill0Data>();
    RunSeconds(skill->cooldown[0] + 1);
    EXPECT_EQ(golems->activeMinions.size(), 1u);
    tower->isSilenced = false;
    RunSeconds(1);
    ASSERT_EQ(golems->activeMinions.size(), 2u);
    EXPECT_NE(golems->activeMinions[1]->GetIndex(), first.GetIndex());

    Kill(first);
    tower->UpgradeSkill(0);
    EXPECT_TRUE(first.isDead) << "an upgrade does not revive a fallen golem";
    RunSeconds(3.2f);
    EXPECT_EQ(golems->activeMinions.size(), 1u);
    RunSeconds(skill->cooldown[1]);
    ASSERT_EQ(golems->activeMinions.size(), 2u);
    EXPECT_EQ(golems->activeMinions[1], &first) << "the pooled golem is reused";
    EXPECT_EQ(first.health, first.maxHealth);
}

TEST_F(FireGolem, ARisingGolemSetsOutASecondAfterTheLatestOrder) {
    tower->UpgradeSkill(0);
    for (int i = 0; i < 200 && golems->activeMinions.empty(); ++i) RunSeconds(0.02f);
    ASSERT_EQ(golems->activeMinions.size(), 1u);
    GolemMinion& minion = *golems->activeMinions[0];
    const Vec3 place = minion.Position();
    RunSeconds(0.6f);
    minion.SetNewRallyPoint(place + Vec3(1, 0));
    RunSeconds(0.8f);
    EXPECT_EQ(minion.Position(), place);
    RunSeconds(0.6f);
    EXPECT_GT(minion.Position().x, place.x);
}

TEST_F(FireGolem, AGolemBlocksAndExplodesAtItsEnd) {
    tower->UpgradeSkill(0);
    RunSeconds(3);
    GolemMinion& minion = *golems->activeMinions[0];
    tower->canAttack = false;  // only the minion fights
    BaseEnemy& goblin = SpawnGoblin(minion.Position() + Vec3(0.3f, 0));
    RunSeconds(3);
    ASSERT_EQ(goblin.target, &minion);
    EXPECT_LT(goblin.health, goblin.maxHealth);
    Kill(minion);
    EXPECT_FALSE(goblin.target) << "the goblin is free to walk on";
    const float health = goblin.health;
    RunSeconds(0.5f);
    EXPECT_EQ(goblin.health, health);
    RunSeconds(2.5f);
    EXPECT_LT(goblin.health, health - goblin.maxHealth * 0.009f) << "the fire takes a share of the maximum health";
}

TEST_F(FireGolem, MeteorsLeaveLavaAndTheNextRockFollowsSoon) {
    tower->isSilenced = true;  // silence does not stop meteors
    tower->UpgradeSkill(1);
    BaseEnemy& goblin = SpawnGoblin({-1.5f, 0});
    RunSeconds(0.2f);
    EXPECT_TRUE(tower->IsCasting());
    EXPECT_FALSE(tower->isReadyToAttack);
    RunSeconds(1);
    EXPECT_TRUE(tower->myAnim->IsPlaying("attack"));
    RunSeconds(2);
    EXPECT_TRUE(goblin.HasEffect(EffectId::LAVA_IGNITE));
}

TEST_F(FireGolem, CastsContinueAfterAFreeze) {
    const BaseEnemy& goblin = SpawnGoblin({-1.5f, 0});
    for (const int skill : {0, 1}) {
        tower->UpgradeSkill(skill);
        for (int i = 0; i < 200 && !tower->IsCasting(); ++i) RunSeconds(0.02f);
        ASSERT_TRUE(tower->IsCasting());
        RunSeconds(0.1f);
        Afflict::Freeze(*tower, 6);
        RunSeconds(10);
    }
    EXPECT_EQ(golems->activeMinions.size(), 1u);
    EXPECT_TRUE(goblin.HasEffect(EffectId::LAVA_IGNITE));
}

TEST_F(FireGolem, NoMeteorsFallAfterTheTowerIsSold) {
    tower->UpgradeSkill(1);
    BaseEnemy& goblin = SpawnGoblin({-1.5f, 0});
    RunSeconds(0.8f);
    tower->OnSell();
    RunSeconds(4);
    EXPECT_EQ(goblin.health, goblin.maxHealth);
}

TEST_F(FireGolem, MeteorsComeFromTheMiddleOfTheMap) {
    const auto* rain = tower->Get<AncientOfFireSkill1>();
    const Vec3 right = rain->MeteorStart({3, 2}), left = rain->MeteorStart({-3, 2});
    EXPECT_LT(right.x, 3);
    EXPECT_GT(right.y, 7);
    EXPECT_FLOAT_EQ(left.x, -right.x);
    EXPECT_FLOAT_EQ(left.y, right.y);
}
