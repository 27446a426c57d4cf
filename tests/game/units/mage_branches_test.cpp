#include "battle/statuses/debuff_immunity.h"
#include "battle/tower_slot.h"
#include "battle/towers/fire_master_temple.h"
#include "battle/towers/ice_priestess_mage_tower.h"
#include "battle/towers/ice_priestess_skill1.h"
#include "battle/towers/mage.h"
#include "battle/towers/mage_skills.h"
#include "battle/towers/tower_spawner.h"
#include "tower_fixture.h"

namespace {
struct MageBranches : TowerTest {
    template<class T>
    T& BuildTower(int branch) {
        auto& slot = Node::Make("slot").Add<TowerSlot>();
        auto* tower = static_cast<T*>(TowerSpawner::GetTower(2, 3, branch));
        slot.myTower = tower;
        tower->InitTower(&slot);
        return *tower;
    }
};
}  // namespace

TEST_F(MageBranches, TheBigPotFliesAtWalkersOnlyAndBurnsAllAround) {
    auto& kiln = BuildTower<FireMasterTemple>(1);
    kiln.UpgradeSkill(FireMasterTemple::kBigFireBall);
    Target& flyer = MakeTarget({1, 0}, 1000, 0, {UnitType::FLY});
    RunSeconds(2);
    EXPECT_LT(flyer.health, 1000);
    EXPECT_TRUE(kiln.mySkills[0].isReady);
    flyer.GetNode().Destroy();
    Target& walker = MakeTarget({1.5f, 0});
    Target& beside = MakeTarget({1.9f, 0});
    RunSeconds(kiln.attackInterval + 2);
    EXPECT_FALSE(kiln.mySkills[0].isReady);
    EXPECT_LT(walker.health, 1000);
    EXPECT_LT(beside.health, 1000);
    const float before = walker.health;
    RunSeconds(5);  // normal shots go on
    EXPECT_LT(walker.health, before - kiln.minRangedDamage);
}

TEST_F(MageBranches, CastersAreSilencedBetweenTwoShots) {
    auto& kiln = BuildTower<FireMasterTemple>(1);
    kiln.myMage->minRangedDamage = kiln.myMage->maxRangedDamage.Base();  // all shots deal the same damage
    kiln.myMage->critChance = 0;
    Target& plain = MakeTarget({1, 0}, 1e6f);
    RunSeconds(0.1);
    Target& caster = MakeTarget({1, 1}, 1e6f, 0, {UnitType::GROUND, UnitType::CASTER});
    const auto shoot = [&] {
        const float before = plain.health;
        RunSeconds(kiln.attackInterval * 20);
        return before - plain.health;
    };
    const float unlearnt = shoot();
    EXPECT_FALSE(caster.isSilenced);
    kiln.UpgradeSkill(FireMasterTemple::kSilence);
    RunSeconds(kiln.attackInterval);
    EXPECT_TRUE(caster.isSilenced);
    EXPECT_FALSE(plain.isSilenced);
    RunSeconds(kiln.mySkills[FireMasterTemple::kSilence].FindUnlocked<SilentSkill>()->duration[0]);
    EXPECT_FALSE(caster.isSilenced);
    EXPECT_GT(shoot(), unlearnt * 0.93f) << "silencing costs no shots";
    EXPECT_EQ(caster.health, 1e6f);
}

TEST_F(MageBranches, TheNextCasterIsSilencedIfTheFirstDiesTooSoon) {
    auto& kiln = BuildTower<FireMasterTemple>(1);
    kiln.UpgradeSkill(FireMasterTemple::kSilence);
    Target& first = MakeTarget({1, 0}, 1000, 0, {UnitType::GROUND, UnitType::CASTER});
    for (int i = 0; i < 100 && kiln.mySkills[FireMasterTemple::kSilence].isReady; ++i) RunSeconds(0.02);
    first.isDead = true;
    RunSeconds(1);
    Target& second = MakeTarget({1, 1}, 1000, 0, {UnitType::GROUND, UnitType::CASTER});
    RunSeconds(1.5);
    EXPECT_TRUE(second.isSilenced);
}

TEST_F(MageBranches, EnemiesImmuneToDebuffsAreNotSilenced) {
    auto& kiln = BuildTower<FireMasterTemple>(1);
    kiln.UpgradeSkill(FireMasterTemple::kSilence);
    MakeTarget({1, 1}, 1e6f, 0, {UnitType::GROUND, UnitType::BOSS}).GetNode().Add<DebuffImmunity>();
    RunSeconds(2);
    EXPECT_TRUE(kiln.mySkills[FireMasterTemple::kSilence].isReady);
}

TEST_F(MageBranches, TheHymnWorksUntilTheChapelIsSold) {
    auto& chapel = BuildTower<IcePriestessMageTower>(2);
    Target& enemy = MakeTarget({1, 0}, 10000, 1e-6f);
    enemy.armor = enemy.resistance = 100;
    Target& ally = MakeTarget({-1, 0});
    ally.GetNode().SetLayer(10);
    ally.health = 500;
    ally.attackInterval = 1;
    RunSeconds(1.5);
    EXPECT_EQ(enemy.armor, 100);
    EXPECT_EQ(ally.health, 500);
    chapel.UpgradeSkill(0);
    RunSeconds(3);
    EXPECT_EQ(enemy.armor, 60);
    EXPECT_EQ(enemy.resistance, 60);
    EXPECT_LT(enemy.moveSpeed, enemy.maxMoveSpeed);
    EXPECT_GE(ally.health, 512);
    EXPECT_LT(ally.attackInterval, 1);
    const SkillDetailsData card = chapel.mySkills[0].skill->GetDetails(0);
    const float healthBefore = ally.health;
    RunSeconds(double(card[5]) * 20);
    EXPECT_NEAR(ally.health - healthBefore, card[1] * 20, card[1]) << "the card promises this healing";
    chapel.OnSell();
    RunSeconds(3);
    EXPECT_EQ(enemy.armor, 100);
    EXPECT_NEAR(ally.attackInterval, 1, 1e-4);
    const float health = ally.health;
    RunSeconds(2);
    EXPECT_EQ(ally.health, health);
}

TEST_F(MageBranches, LearningTheHymnCostsNoShot) {
    auto& chapel = BuildTower<IcePriestessMageTower>(2);
    const UnitAnimation& priestess = *chapel.myMage->myAnim;
    chapel.UpgradeSkill(0);
    EXPECT_TRUE(priestess.IsPlaying("skill0"));
    MakeTarget({1, 0});
    RunSeconds(0.1);
    EXPECT_TRUE(priestess.IsPlaying("attack"));

    auto& other = BuildTower<IcePriestessMageTower>(2);
    RunSeconds(0.1);
    other.UpgradeSkill(0);
    EXPECT_TRUE(other.myMage->myAnim->IsPlaying("attack"));
}

TEST_F(MageBranches, AWeakerHymnKeepsTheEffectOfAStrongerOne) {
    Target& enemy = MakeTarget({1, 0}, 10000);
    enemy.armor = 100;
    auto& best = BuildTower<IcePriestessMageTower>(2);
    for (int level = 0; level < 3; ++level) best.UpgradeSkill(0);
    RunSeconds(0.4);
    BuildTower<IcePriestessMageTower>(2).UpgradeSkill(0);
    RunSeconds(2);
    for (int i = 0; i < 20; ++i) {
        EXPECT_EQ(enemy.armor, 20);
        RunSeconds(0.1);
    }
}

TEST_F(MageBranches, TheWhiteSilenceComesAfterTenEnemies) {
    auto& chapel = BuildTower<IcePriestessMageTower>(2);
    chapel.myMage->GetNode().SetActive(false);  // only the burst deals damage
    std::vector<Target*> enemies;
    for (int i = 0; i < 3; ++i) enemies.push_back(&MakeTarget({0.2f * float(i), 1}));
    RunSeconds(0.1);
    chapel.UpgradeSkill(1);
    const auto* charge = chapel.GetNode().Get<IcePriestessSkill1>();
    EXPECT_NEAR(charge->ChargeFraction(), 0.3f, 1e-4);
    for (int i = 3; i < 9; ++i) enemies.push_back(&MakeTarget({0.2f * float(i), 1}));
    RunSeconds(0.1);
    EXPECT_NEAR(charge->ChargeFraction(), 0.9f, 1e-4);
    EXPECT_EQ(enemies[0]->health, 1000);
    enemies.push_back(&MakeTarget({0, -1}));
    RunSeconds(0.2);
    EXPECT_EQ(charge->ChargeFraction(), 0);
    for (const Target* enemy : enemies) {
        EXPECT_EQ(enemy->health, 900);
        EXPECT_TRUE(enemy->IsStunned());
    }
    RunSeconds(1.2);
    EXPECT_FALSE(enemies[0]->IsStunned());
}
