#include "battle/units/stat.h"
#include "design/game_tables.h"
#include "design/goods/quest_item_data.h"
#include "design/goods/rune_item_data.h"
#include "design/maps/challenge_data.h"
#include "design/skills/bram_skills.h"
#include "design/skills/hero_skills.h"
#include "design/skills/nimbus_skills.h"
#include "design/skills/wren_skills.h"
#include "design/table.h"
#include "design/units/base_hero_data.h"
#include "design/units/minion_data.h"
#include "design/units/tower_data.h"
#include "design/upgrades/power_item_upgrade_data.h"
#include "design/upgrades/upgrade_tables.h"

#include <gtest/gtest.h>

template<class T>
static std::shared_ptr<T> ParseRow(const std::string& columns, const std::string& cells) {
    const Table table("test", columns + "\n" + cells + "\n");
    auto row = std::make_shared<T>();
    row->ParseData(table[0]);
    table.CheckColumns();
    return row;
}

TEST(Towers, TotalsFollowTheirUpgrades) {
    const auto archer = ParseRow<ArcherTowerData>("cost,max_ranged_damage,attack_speed", "70,20,1");
    archer->upgradeUnitData = ParseRow<UpgradeArcherTowerData>("a_damage_bonus,a_reduce_cost", "10,10");
    archer->purpleData =
        ParseRow<UpgradeArcherPurpleData>("increase_damage_percent,increase_attack_speed_percent", "5,100");
    EXPECT_EQ(archer->StatsAt({3, 0}).cost, 70);
    EXPECT_EQ(archer->StatsAt({4, 0}).cost, 63);
    EXPECT_FLOAT_EQ(archer->StatsAt({0, 0}).maxRangedDamage, 20);
    EXPECT_FLOAT_EQ(archer->StatsAt({1, 1}).maxRangedDamage, 23);
    EXPECT_FLOAT_EQ(archer->StatsAt({0, 4}).attackInterval, 0.5f);

    const auto barracks = ParseRow<BarrackTowerData>("armor,max_damage,time_train_soldier", "5,10,10");
    barracks->upgradeUnitData =
        ParseRow<UpgradeBarrackTowerData>("b_bonus_armor,b_bonus_damage,b_reduce_train_time", "3,20,2");
    EXPECT_FLOAT_EQ(barracks->StatsAt({2, 0}).armor, 5);
    EXPECT_FLOAT_EQ(barracks->StatsAt({3, 0}).armor, 8);
    EXPECT_FLOAT_EQ(barracks->StatsAt({4, 0}).maxDamage, 12);
    EXPECT_FLOAT_EQ(barracks->StatsAt({2, 0}).soldierTrainingTime, 8);
}

TEST(Towers, MinionsInheritTheUpgradesOfTheirGolem) {
    const auto minion = ParseRow<MinionData>("max_damage,attack_range,crit_chance,ignite_damage", "100,200,5,15");
    const auto upgrade = ParseRow<UpgradeGolemTowerData>("g_damage_bonus,g_range_bonus", "20,25");
    const auto purple = ParseRow<UpgradeGolemPurpleData>("increase_damage_percent,increase_crit_rate_percent", "10,5");
    const MinionData stronger = minion->ApplyUpgradeData(*upgrade, *purple, {2, 2});
    EXPECT_FLOAT_EQ(stronger.maxDamage, 130);
    EXPECT_FLOAT_EQ(stronger.attackRange, 250);
    EXPECT_FLOAT_EQ(stronger.critChance, 10);
    EXPECT_FLOAT_EQ(minion->maxDamage, 100);
}

static std::shared_ptr<BaseHeroData> MakeHero(const std::string& cells = "4,1000,1.25,20,0,20,10") {
    const char* columns = "id,health,attack_speed,time_revive,attack_range,crit_chance,max_damage";
    auto hero = ParseRow<BaseHeroData>(columns, cells);
    hero->levelUpData = ParseRow<BaseHeroData>("health,attack_speed,time_revive", "10,0.05,1");
    return hero;
}

TEST(Heroes, GrowByLevelUpgradesRunesAndSkins) {
    const auto hero = MakeHero();
    HeroStats total;
    HeroProgress progress;
    progress.level = 3;
    total = hero->ComputeStats(progress).total;
    EXPECT_FLOAT_EQ(total.health, 1030);
    EXPECT_FLOAT_EQ(total.attackInterval, 1.1f);
    EXPECT_FLOAT_EQ(total.respawnTime, 17);
    EXPECT_FLOAT_EQ(total.critChance, 0.2f);

    progress.level = 0;
    progress.upgrades.silver = 4;
    hero->upgradeUnitData = ParseRow<UpgradeHeroData>("h_armor_bonus,h_revive_faster", "7,2");
    const auto violent = ParseRow<RuneItemData>("id,attack_speed_0,bonus_chance", "4,20,5");
    progress.equippedRunes = {{violent, 0, 0}};
    progress.setBonuses = {violent};
    progress.skin = ParseRow<HeroSkinData>("health,respawn_time,crit_rate", "50,200,1");
    total = hero->ComputeStats(progress).total;
    EXPECT_FLOAT_EQ(total.health, 1050);
    EXPECT_FLOAT_EQ(total.resistance, 7);
    EXPECT_FLOAT_EQ(total.attackInterval, 1);  // 1.25 s, a quarter faster
    EXPECT_FLOAT_EQ(total.respawnTime, 16);
    EXPECT_FLOAT_EQ(total.critChance, 0.21f);

    progress.vipRespawnTime = 100;
    progress.equippedRunes.assign(60, {violent, 0, 0});
    total = hero->ComputeStats(progress).total;
    EXPECT_FLOAT_EQ(total.respawnTime, 3);  // both at their limits
    EXPECT_FLOAT_EQ(total.attackInterval, 0.125f);

    const auto summoned = MakeHero("1,1000,1.25,20,0,20,10");  // the summoned hero has no upgrades or runes
    EXPECT_FLOAT_EQ(summoned->ComputeStats(progress).total.attackInterval, 1.25f);
}

TEST(Runes, AddToTheirHero) {
    const auto armor =
        ParseRow<RuneItemData>("id,upgrade_chance,armor_0,armor_1,armor_2,armor_3,bonus_chance", "1,10,0,5,10,20,3");
    EXPECT_NEAR(armor->GetBonus(3, 2)[0].value, 24.2f, 1e-4);

    HeroStats base, runes;
    base.critChance = 0.2f, base.hpRegen = 10, base.respawnTime = 20, base.health = 1000;
    const auto crit = ParseRow<RuneItemData>("id,is_ratio,is_apply_base,crit_chance_0,bonus_chance", "5,1,1,10,2");
    crit->AddBonus(base, runes, 0, 0);
    crit->AddBonus(base, runes, 0, 0);
    EXPECT_NEAR(runes.critChance, 0.042f, 1e-6);
    const auto health = ParseRow<RuneItemData>("id,is_ratio,is_apply_base,health_0,bonus_chance", "3,1,1,0.1,2");
    health->AddBonus(base, runes, 0, 0);
    health->AddSetBonus(base, runes);
    EXPECT_FLOAT_EQ(runes.health, 120);
    const auto life = ParseRow<RuneItemData>(
        "id,hp_regent_0,time_respawn_0,hp_regent_bonus_chance,respawn_time_bonus_change", "8,2,0.5,20,1");
    life->AddBonus(base, runes, 0, 0);
    life->AddSetBonus(base, runes);
    EXPECT_FLOAT_EQ(runes.hpRegen, 4);
    EXPECT_FLOAT_EQ(runes.respawnTime, 1.5f);
}

static std::shared_ptr<ISkillData> ParseSkill(std::shared_ptr<ISkillData> skill, const std::string& text) {
    const Table table("skill", text);
    skill->ParseData(table);
    table.CheckColumns();
    return skill;
}

TEST(HeroSkills, FollowTheirLevelWithoutChangingTheTable) {
    const auto design = ParseSkill(std::make_shared<BramSkillData0>(),
                                   "cooldown,base_damage,bonus_damage_base_on_attack,region,stun_time,"
                                   "cooldown_reduce_per_hit_unit,range,min_cooldown_time\n"
                                   "10,20,50,1,2,1,3,4\n8,30,60,1,2,1,3,4\n1.2,40,70,1,2,1,3,4\n");
    const auto own = std::static_pointer_cast<BramSkillData0>(design->Clone());
    own->SetLevel(1);
    own->ReduceCooldown(0.3f);
    own->ReduceCooldown(0.3f);
    EXPECT_FLOAT_EQ(own->baseDamage, 30);
    EXPECT_FLOAT_EQ(own->attackRatio, 0.6f);
    EXPECT_FLOAT_EQ(own->cooldown, 5.6f);
    EXPECT_FLOAT_EQ(own->GetCooldown(0), 7);  // not learned: as at level 1
    EXPECT_FLOAT_EQ(own->GetCooldown(3), 1);  // the minimum
    EXPECT_FLOAT_EQ(design->GetCooldown(2), 8);
    EXPECT_EQ(own->GetDetails(1, 2), "60 <color=#37742a>→ 70</color>");
    EXPECT_EQ(own->GetDetails(1, 0), "50");  // not learned: the value of the first level
    EXPECT_EQ(own->GetDetails(1, 3), "70");
    EXPECT_EQ(own->GetDetails(3, 2), "2");
    EXPECT_EQ(own->GetDetails(9, 2), "");
}

TEST(HeroSkills, TextsCanShowColumnsWithoutAnEffect) {
    const auto footnotes =
        ParseSkill(MakeHeroSkill(HeroType::Ottoline, 2), "value,region,damage_type,time,time_per_time\n10,1,1,3,0.5\n");
    EXPECT_EQ(footnotes->GetDetails(3, 1) + " " + footnotes->GetDetails(7, 1), "3 0.5");
}

struct LiveHero {
    Stat minDamage, maxDamage, minRangedDamage, maxRangedDamage, resistance, attackInterval, critChance;
    LiveHero() {
        minDamage = maxDamage = minRangedDamage = 10;
        maxRangedDamage = 250, resistance = 150, attackInterval = 1, critChance = 5;
    }
    void ChangeAttackInterval(const void* source, float interval) { attackInterval.Multiply(source, interval); }
};

TEST(HeroSkills, BonusesDependOnTheCurrentStats) {
    NimbusSkillData1 armor;
    ParseSkill({&armor, [](auto*) {}},
               "number_magic_res_for_bonus_atk,atk_bonus_from_magic_res,number_atk_for_bonus_crit_chance,"
               "crit_chance_bonus_from_atk\n50,10,100,5\n");
    LiveHero hero;
    armor.UpdateHeroStats(hero);
    EXPECT_FLOAT_EQ(hero.maxDamage, 40);
    EXPECT_EQ(hero.critChance, 5 + 14);  // 14 for 280 damage
    hero.resistance = 75;
    armor.UpdateHeroStats(hero);
    EXPECT_FLOAT_EQ(hero.maxDamage, 25);

    WrenSkillData2 speed;
    ParseSkill(
        {&speed, [](auto*) {}},
        "attack_speed,attack_speed_bonus_percent_from_attack_ranger,number_attack_for_bonus_attack_speed\n0.05,0.1,"
        "100\n");
    LiveHero other;
    speed.UpdateHeroStats(other);
    speed.UpdateHeroStats(other);
    EXPECT_FLOAT_EQ(other.attackInterval, 0.8f);  // a quarter faster
    other.maxRangedDamage = 99;
    speed.UpdateHeroStats(other);
    EXPECT_FLOAT_EQ(other.attackInterval, 1 / 1.05f);
}

TEST(PowerItems, GrowWithTheirUpgrades) {
    GameTables::Instance().LoadDesignTables([](const std::string& key) { return key; });
    const auto damage = [&](int upgrades) {
        return std::dynamic_pointer_cast<const MeteorItemData>(Tables::UpgradedPowerItem(PowerType::Meteor, upgrades))
            ->damage;
    };
    EXPECT_GT(damage(5), damage(0));
    EXPECT_EQ(damage(0), std::dynamic_pointer_cast<const MeteorItemData>(Tables::powerItems[0])->damage);

    FrozenItemData ice;
    ice.cooldown = 10;
    ParseRow<FrozenUpgradeData>("type,value", "1,12")->ApplyUpgrade(ice);
    EXPECT_EQ(ice.cooldown, 10);  // refused: the cooldown would be negative
    MeteorItemData wide;
    wide.radius = 2;
    for (int i = 0; i < 2; ++i) ParseRow<MeteorUpgradeData>("type,value", "2,10")->ApplyUpgrade(wide);
    EXPECT_FLOAT_EQ(wide.radius, 2.42f);
}

TEST(Quests, HaveALineForEachStep) {
    const Table table(
        "quest", "item_id,id,type,target,count,reward,victim\n4,0,KILL,ENEMY,5,0_10_0,3@@7\n4,1,,,10,0_20_0@0_5_9\n");
    QuestItemData quest;
    quest.ParseData(table[0]);
    for (const Row row : table) quest.AddData(row);
    EXPECT_EQ(quest.goal, "KILL ENEMY");
    EXPECT_EQ(quest.counts, (std::vector{5, 10}));
    EXPECT_EQ(quest.targetIds, (std::vector{3, 7}));
    ASSERT_EQ(quest.stepRewards[1].size(), 2u);
    EXPECT_EQ(quest.stepRewards[1][1]->quantity, 5);
    EXPECT_THROW(quest.AddData(table[0]), TableError);  // the same step twice
}

TEST(Challenges, CompareWhatTheBattleUsed) {
    const BattleUsage use{.mage = 2, .heart = 14};
    using enum ChallengeConditionType;
    const struct {
        ChallengeConditionType type;
        int value;
        bool passes;
    } cases[] = {{MAGE, 2, true},      {MAGE, 1, false},        {HEART, 14, true}, {HEART, 15, false},
                 {ONLY_MAGE, 0, true}, {ONLY_ARCHER, 9, false}, {NONE, 0, true}};
    for (const auto& test : cases)
        EXPECT_EQ((ChallengeCondition{test.value, test.type}.IsMet(use)), test.passes) << int(test.type);
}
