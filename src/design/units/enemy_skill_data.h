#pragma once
#include "base/types/combat.h"
#include "design/rows.h"

class Table;

// The values of an enemy's skill at one difficulty. Each skill defines what they mean. Ratios are percents.
struct EnemySkillData {
    float cooldown = 0, cooldown1 = 0, cooldown2 = 0;
    float value = 0, value1 = 0, value2 = 0, maxValue = 0, valuePerTime = 0, timePerTime = 0;
    float range = 0, time = 0, time1 = 0, radius = 0, radius1 = 0;
    float ratio = 0, ratio1 = 0, ratio2 = 0;
    float stack = 0, timeStack = 0, active = 0;
    DamageType damageType = DamageType::PHYSICS;

    float Ratio() const { return ratio / 100; }  // these return the ratios as fractions
    float Ratio1() const { return ratio1 / 100; }
    float Ratio2() const { return ratio2 / 100; }
};

// An enemy's skill table, with one row for each difficulty.
class EnemySkillLevels {
public:
    EnemySkillLevels() = default;
    explicit EnemySkillLevels(const Table& table);
    EnemySkillData GetSkillData(int index) const;  // all values are 0 if the row is missing
    int Size() const { return int(m_levels.size()); }

private:
    std::vector<EnemySkillData> m_levels;
};
