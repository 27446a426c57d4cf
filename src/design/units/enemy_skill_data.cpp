#include "enemy_skill_data.h"

#include "design/table.h"

EnemySkillLevels::EnemySkillLevels(const Table& table) {
    for (const Row row : table) {
        EnemySkillData& level = m_levels.emplace_back();
        row.Read("cooldown", level.cooldown);
        row.Read("cooldown1", level.cooldown1);
        row.Read("cooldown2", level.cooldown2);
        row.Read("value", level.value);
        row.Read("value1", level.value1);
        row.Read("value2", level.value2);
        row.Read("max_value", level.maxValue);
        row.Read("value_per_time", level.valuePerTime);
        row.Read("time_per_time", level.timePerTime);
        row.Read("range", level.range);
        row.Read("time", level.time);
        row.Read("time1", level.time1);
        row.Read("region", level.radius);
        row.Read("region1", level.radius1);
        row.Read("ratio", level.ratio);
        row.Read("ratio1", level.ratio1);
        row.Read("ratio2", level.ratio2);
        row.Read("stack", level.stack);
        row.Read("time_stack", level.timeStack);
        row.Read("active", level.active);
        row.Read("damage_type", level.damageType);
    }
}

EnemySkillData EnemySkillLevels::GetSkillData(int index) const {
    return index >= 0 && index < Size() ? m_levels[size_t(index)] : EnemySkillData();
}
