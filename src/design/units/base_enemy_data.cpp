#include "base_enemy_data.h"

#include "design/table.h"

void BaseEnemyData::ParseData(const Row& row) {
    BaseUnitData::ParseData(row);
    row.Read("gold_drop", goldDrop);
    row.Read("life", livesLost);
    row.Read("gem_drop", gemDrop);
    row.Read("chance_drop", chanceDropGem);
    row.Read("exp", expGain);
}

void BaseEnemyData::SetSkills(const std::vector<EnemySkillLevels>& skills) {
    m_skills.clear();
    for (const EnemySkillLevels& skill : skills) m_skills.push_back(skill.GetSkillData(int(enemyDataType)));
}
