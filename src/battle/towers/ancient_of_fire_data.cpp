#include "ancient_of_fire_data.h"

#include "design/readers.h"

REGISTER_COMPONENT(AncientOfFireSkill0Data)
REGISTER_COMPONENT(AncientOfFireSkill1Data)

void AncientOfFireSkill0Data::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    maxMinion[level] = row.Need<int>("max_minion");
    if (level > 0) return;
    const auto minions = ReadChecked("AncientOfFireSkill0Data/_minionData", ReadEach<MinionData>, kSkillLevels);
    for (size_t i = 0; i < minionDatas.size(); ++i) minionDatas[i] = *minions[i];
}

SkillUnlockDetailsData AncientOfFireSkill0Data::GetUnlockDetails() const {
    std::array<PerLevel<float>, 3> details{};
    for (int level = 0; level < kSkillLevels; ++level)
        for (size_t i = 0; i < details.size(); ++i) details[i][level] = GetDetails(level)[i];
    return {BaseSkill::GetUnlockDetails(details[0], false), BaseSkill::GetUnlockDetails(details[1], false),
            BaseSkill::GetUnlockDetails(details[2], false)};
}

void AncientOfFireSkill1Data::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    explosiveDamage[level] = row.Need<float>("explosive_damage");
    region[level] = row.Need<float>("region");
    lavaLifeTime[level] = row.Need<float>("lava_life_time");
    slowPercent[level] = row.Need<float>("slow_percent") / 100;
    ignitePercent[level] = row.Need<float>("ignite_percent") / 100;
    igniteTime[level] = row.Need<float>("ignite_time");
    delayStartSpawn[level] = row.Need<float>("delay_start_spawn");
    delay[level] = row.Need<float>("delay");
    maxLava[level] = row.Need<int>("max_lava");
    damageType[level] = row.Need<DamageType>("damage_type");
}
