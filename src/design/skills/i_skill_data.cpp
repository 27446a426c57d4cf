#include "i_skill_data.h"

#include "design/units/stat_limits.h"
#include "ui/texts.h"

void SkillColumns::Cooldown() {
    NextValue("cooldown", -1, 1);
    if (m_newLevels) m_newLevels->hasCooldown = true;
}

void SkillColumns::Unused(const char* name) { NextValue(name, SharedTextIndex(name), 1); }

float SkillColumns::NextValue(const char* name, int textIndex, float textFactor, float textOffset) {
    const size_t index = m_next++;
    if (!m_newLevels) return m_levels.columns[index].values[m_level];
    if (index == m_newLevels->columns.size())
        m_newLevels->columns.push_back({name, textIndex, textFactor, textOffset, {}});
    return m_newLevels->columns[index].values.emplace_back(m_row->ReadRequired<float>(name));
}

int SkillColumns::SharedTextIndex(std::string_view name) {
    constexpr std::string_view names[] = {"value",  "ratio",     "time1",         "time",   "",
                                          "ratio1", "max_value", "time_per_time", "value1", "stack"};
    const auto* found = std::find(std::begin(names), std::end(names), name);
    return found == std::end(names) ? -1 : int(found - names);
}

void ISkillData::ParseData(const Table& table) {
    table.CheckSize(1);
    auto levels = std::make_shared<SkillLevels>();
    for (const Row row : table) {
        SkillColumns read(*levels, row);
        DescribeColumns(read);
        ++levels->size;
    }
    m_levels = levels;
    SetLevel(0);
}

void ISkillData::SetLevel(int level) {
    m_level = level;
    const int row = std::clamp(level, 0, m_levels->size - 1);
    SkillColumns read(*m_levels, row);
    DescribeColumns(read);
    if (HasCooldown()) cooldown = GetCooldown(row + 1);
}

void ISkillData::ReduceCooldown(float fraction) {
    m_cooldownReduction = fraction;
    SetLevel(m_level);
}

float ISkillData::GetCooldown(int savedLevel) const {
    const float seconds = ColumnValues("cooldown")[size_t(std::clamp(savedLevel - 1, 0, m_levels->size - 1))];
    return StatLimits::ClampSkillCooldownTime(seconds * (1 - m_cooldownReduction));
}

const std::vector<float>& ISkillData::ColumnValues(std::string_view name) const {
    static const std::vector<float> none;
    for (const SkillLevels::Column& column : m_levels->columns)
        if (column.name == name) return column.values;
    return none;
}

std::vector<float> ISkillData::ShownValues(int textIndex) const {
    for (const SkillLevels::Column& column : m_levels->columns)
        if (column.textIndex == textIndex) {
            std::vector<float> values = column.values;
            for (float& value : values) value = value * column.textFactor + column.textOffset;
            return values;
        }
    // Two placeholders combine several columns: {4} is the total effect over the duration, {10} the difference between
    // the two durations.
    const auto &time = ColumnValues("time"), &perTime = ColumnValues("value_per_time"),
               &step = ColumnValues("time_per_time"), &time1 = ColumnValues("time1");
    std::vector<float> values;
    if (textIndex == 4 && !time.empty() && !perTime.empty() && !step.empty())
        for (size_t i = 0; i < time.size(); ++i) values.push_back(perTime[i] * time[i] / step[i]);
    if (textIndex == 10 && !time.empty() && !time1.empty())
        for (size_t i = 0; i < time.size(); ++i) values.push_back(time1[i] - time[i]);
    return values;
}

std::string ISkillData::GetDetails(int textIndex, int savedLevel) const {
    const std::vector<float> values = ShownValues(textIndex);
    const auto text = [](float value) { return Texts::FormatNumber(value, "0.####"); };
    if (values.empty()) return "";
    const size_t current = size_t(std::clamp(savedLevel, 1, int(values.size()))) - 1,
                 next = size_t(std::max(savedLevel, 0));
    const bool isBetter = next < values.size() && values[next] != values[current];
    return text(values[current]) + (isBetter ? " <color=#37742a>→ " + text(values[next]) + "</color>" : "");
}
