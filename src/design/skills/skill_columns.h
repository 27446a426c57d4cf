#pragma once
#include "design/table.h"

#include <memory>

// The table of a skill, by column, with a value for each level.
struct SkillLevels {
    struct Column {
        std::string name;
        int textIndex;     // 3 for {3} in the skill's description; -1: not shown
        float textFactor;  // the text shows value * textFactor + textOffset
        float textOffset;
        std::vector<float> values;
    };
    std::vector<Column> columns;
    int size = 0;
    bool hasCooldown = false;
};

// Visits the columns of a skill's table. The first constructor reads a row of the table. The second sets the skill's
// fields to the values of a level. `textIndex` is the column's placeholder in the skill's description. Columns must be
// visited in the same order each time.
class SkillColumns {
public:
    SkillColumns(SkillLevels& levels, const Row& row) : m_levels(levels), m_newLevels(&levels), m_row(&row) {}
    SkillColumns(const SkillLevels& levels, int level) : m_levels(levels), m_level(size_t(level)) {}

    template<class T>
    void operator()(const char* name, T& field, int textIndex = -1, float textOffset = 0) {
        field = T(NextValue(name, textIndex, 1, textOffset));
    }
    // Percent stores a percentage as a fraction. Fraction stores the value unchanged, and the text shows it times 100.
    void Percent(const char* name, float& field, int textIndex = -1) { field = NextValue(name, textIndex, 1) / 100; }
    void Fraction(const char* name, float& field, int textIndex = -1) { field = NextValue(name, textIndex, 100); }
    // For columns that many skills have, with the same placeholder in all texts, see SharedTextIndex. Stores the value
    // as in the table: ratios stay percentages.
    template<class T>
    void Shared(const char* name, T& field) {
        field = T(NextValue(name, SharedTextIndex(name), 1));
    }
    void Cooldown();                // for cooldowns that the hero's reduction shortens
    void Unused(const char* name);  // for columns without an effect; texts can show them like shared ones

private:
    float NextValue(const char* name, int textIndex, float textFactor, float textOffset = 0);
    static int SharedTextIndex(std::string_view name);

    const SkillLevels& m_levels;
    SkillLevels* m_newLevels = nullptr;
    const Row* m_row = nullptr;
    size_t m_level = 0, m_next = 0;
};
