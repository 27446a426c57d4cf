#include "ancient_of_fire_data.h"

#include "design/readers.h"

REGISTER_COMPONENT(AncientOfFireSkill0Data)
REGISTER_COMPONENT(AncientOfFireSkill1Data)

void AncientOfFireSkill0Data::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    maxMinions[level] = row.ReadRequired<int>("max_minion");
    if (level > 0) return;
    const auto minions = ReadChecked("AncientOfFireSkill0Data/_minionData", ReadEach<MinionData>, kSkillLevels);
    for (size_t i = 0; i < minionData.size(); ++i) minionData[i] = *minions[i];
}

SkillUnlockDetailsData AncientOfFireSkill0Data::GetUnlockDetails() const {
    std::array<PerLevel<float>, 3> details{};
    for (int level = 0; level < kSkillLevels; ++level)
        for (size_t i = 0; i < details.size(); ++i) details[i][level] = GetDetails(level)[i];
    return {BaseSkill::FormatLevels(details[0], false), BaseSkill::FormatLevels(details[1], false),
            BaseSkill::FormatLevels(details[2], false)};
}

void AncientOfFireSkill1Data::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    explosionDamage[level] = row.ReadRequired<float>("explosive_damage");
    radius[level] = row.ReadRequired<float>("region");
    lavaLifeTime[level] = row.ReadRequired<float>("lava_life_time");
    slowFraction[level] = row.ReadRequired<float>("slow_percent") / 100;
    igniteFraction[level] = row.ReadRequired<float>("ignite_percent") / 100;
    igniteTime[level] = row.ReadRequired<float>("ignite_time");
    firstMeteorDelay[level] = row.ReadRequired<float>("delay_start_spawn");
    meteorInterval[level] = row.ReadRequired<float>("delay");
    meteorCount[level] = row.ReadRequired<int>("max_lava");
    damageType[level] = row.ReadRequired<DamageType>("damage_type");
}
