#pragma once
#include "base/types/game_mode.h"
#include "base_unit_data.h"
#include "enemy_skill_data.h"

// The difficulty of an enemy's data. The number is also the row in the enemy's skill tables.
enum class EnemyDataType { NORMAL, NIGHTMARE, CHALLENGE };

class BaseEnemyData : public BaseUnitData {
public:
    explicit BaseEnemyData(EnemyDataType type) : enemyDataType(type) {}
    int goldDrop = 0, expGain = 0;
    int livesLost = 0;                   // lives that the player loses if the enemy gets through
    int gemDrop = 0, chanceDropGem = 0;  // about this many gems, with this chance in percent
    EnemyDataType enemyDataType;

    void ParseData(const Row& row) override;
    void SetSkills(const std::vector<EnemySkillLevels>& skills);
    const std::vector<EnemySkillData>& GetSkills() const { return m_skills; }  // for this difficulty

private:
    std::vector<EnemySkillData> m_skills;
};
