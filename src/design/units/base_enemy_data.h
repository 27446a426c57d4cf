#pragma once
#include "base/types/game_mode.h"
#include "base_unit_data.h"
#include "enemy_skill_data.h"

// What an enemy is worth at one difficulty. The number is the row of its skill tables.
enum class EnemyDataType { NORMAL, NIGHTMARE, CHALLENGE };

class BaseEnemyData : public BaseUnitData {
public:
    explicit BaseEnemyData(EnemyDataType type) : enemyDataType(type) {}
    int goldDrop = 0, expGain = 0;
    int life = 0;                        // taken from the player when it gets through
    int gemDrop = 0, chanceDropGem = 0;  // gems around this number, with this percent chance
    EnemyDataType enemyDataType;

    void ParseData(const Row& row) override;
    void SetSkills(const std::vector<EnemySkillLevels>& skills);
    const std::vector<EnemySkillData>& GetSkills() const { return m_skills; }  // at the row's difficulty

private:
    std::vector<EnemySkillData> m_skills;
};
