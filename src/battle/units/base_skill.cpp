#include "base_skill.h"

#include "design/table.h"
#include "ui/texts.h"

REGISTER_COMPONENT(BaseSkill)

void BaseSkill::ReadSkillData() {
    const Table table = Table::Open(tableName.empty() ? std::string(GetType().name) + "/skillData" : tableName);
    table.CheckSize(kSkillLevels);
    for (int level = 0; level < kSkillLevels; ++level) ReadLevel(table[size_t(level)], level);
    table.CheckColumns();
    m_tablePrice = price;
}

void BaseSkill::ReadLevel(const Row& row, int level) {
    price[level] = row.ReadRequired<int>("price");
    row.Read("cooldown", cooldown[level]);
}

void BaseSkill::ReducePrice(float fraction) {
    for (int level = 0; level < kSkillLevels; ++level)
        price[level] = m_tablePrice[level] - int(fraction * float(m_tablePrice[level]));
}

std::string BaseSkill::FormatLevels(const PerLevel<float>& values, bool inPercent) {
    std::string text;
    const bool areEqual = values[0] == values[1] && values[1] == values[2];
    for (size_t level = 0; level < (areEqual ? 1 : values.size()); ++level) {
        const float value = inPercent ? std::nearbyint(values[level] * 100) : values[level];
        text += (level > 0 ? "/" : "") + Texts::FormatNumber(value);
    }
    return text;
}
