#pragma once
#include "design/table.h"

#include <memory>

struct SkillLevels {
    struct Column {
        std::string name;
        int textIndex;     // in the skill's text; -1 for none
        float textFactor;  // the text shows the number times this,
        float textOffset;  // and so much more
        std::vector<float> values;
    };
    std::vector<Column> columns;
    int size = 0;
    bool hasCooldown = false;
};

// Goes through the columns of a skill, in the same order each time: to read a table's row, or to put the numbers of a
// level into the fields. `place` is where the skill's text shows the column.
class SkillColumns {
public:
    SkillColumns(SkillLevels& levels, const Row& row) : m_levels(levels), m_newLevels(&levels), m_row(&row) {}
    SkillColumns(const SkillLevels& levels, int level) : m_levels(levels), m_level(size_t(level)) {}

    template<class T>
    void operator()(const char* name, T& field, int textIndex = -1, float textOffset = 0) {
        field = T(NextValue(name, textIndex, 1, textOffset));
    }
    void Percent(const char* name, float& field, int textIndex = -1) { field = NextValue(name, textIndex, 1) / 100; }
    void Fraction(const char* name, float& field, int textIndex = -1) { field = NextValue(name, textIndex, 100); }
    // One of the columns that many skills share. Those that SharedTextIndex lists have the same place in all texts.
    template<class T>
    void Shared(const char* name, T& field) {
        field = T(NextValue(name, SharedTextIndex(name), 1));
    }
    void Cooldown();  // one that the hero's cooldown reduction shortens

private:
    float NextValue(const char* name, int textIndex, float textFactor, float textOffset = 0);
    static int SharedTextIndex(std::string_view name);

    const SkillLevels& m_levels;
    SkillLevels* m_newLevels = nullptr;
    const Row* m_row = nullptr;
    size_t m_level = 0, m_next = 0;
};
