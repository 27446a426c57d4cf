#pragma once
#include "skill_columns.h"

#include <string>

// The values of a hero's skill at its current level. The skill's table has one row for each level. Design tables hold
// immutable objects; battles and screens use clones.
class ISkillData {
public:
    virtual ~ISkillData() = default;
    virtual std::shared_ptr<ISkillData> Clone() const = 0;
    void ParseData(const Table& table);

    void SetLevel(int level);  // the saved level - 1; -1 if not learned

    float cooldown = 0;  // seconds, with the hero's reduction
    bool HasCooldown() const { return m_levels->hasCooldown; }
    void ReduceCooldown(float fraction);  // replaces the previous reduction
    float GetCooldown(int savedLevel) const;

    // Returns the text for {textIndex} in the skill's description: the value at this level and, in green, the next one.
    std::string GetDetails(int textIndex, int savedLevel) const;

protected:
    virtual void DescribeColumns(SkillColumns& read) = 0;
    virtual std::vector<float> ShownValues(int textIndex) const;  // one for each level; empty for an unknown index
    const std::vector<float>& ColumnValues(std::string_view column) const;  // as in the table, one for each level

private:
    std::shared_ptr<const SkillLevels> m_levels;
    int m_level = 0;
    float m_cooldownReduction = 0;
};

// Base class of the values of each hero's skills, such as BramSkillData0. The comment above such a class is the skill's
// name in the game.
template<class Record>
struct SkillRecord : ISkillData {
    std::shared_ptr<ISkillData> Clone() const override {
        return std::make_shared<Record>(static_cast<const Record&>(*this));
    }
};
