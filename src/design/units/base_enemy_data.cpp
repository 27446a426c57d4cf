#include "base_enemy_data.h"

#include "design/table.h"

void BaseEnemyData::ParseData(const Row& row) {
    BaseUnitData::ParseData(row);
    row.Read("gold_drop", GoldDrop);
    row.Read("life", Life);
    row.Read("gem_drop", GemDrop);
    row.Read("chance_drop", ChanceDropGem);
    row.Read("exp", ExpGain);
}

void BaseEnemyData::SetSkills(const std::vector<SkillAllLevelData>& skills) {
    m_skills.clear();
    for (const SkillAllLevelData& skill : skills) m_skills.push_back(skill.GetSkillData(int(enemyDataType)));
}
