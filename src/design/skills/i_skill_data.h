#pragma once
#include "skill_columns.h"

#include <string>

// The numbers of one skill of a hero. The fields hold those of the current level; the table has a row for each.
// Design rows keep one that never changes; battles and screens work with clones.
class ISkillData {
public:
    virtual ~ISkillData() = default;
    virtual std::shared_ptr<ISkillData> Clone() const = 0;
    void ParseData(const Table& table);

    void SetLevel(int level);  // from 0: the saved level - 1; -1 for a skill not learned

    float cooldown = 0;  // seconds, reduced
    bool HasCooldown() const { return m_levels->hasCooldown; }
    void ReduceCooldown(float fraction);  // counts from the table's own, however often it is called
    float GetCooldown(int savedLevel) const;

    // What stands in the skill's text at {place}: the number at this level, and in green that of the next.
    std::string GetDetails(int textIndex, int savedLevel) const;

protected:
    virtual void DescribeColumns(SkillColumns& read) = 0;
    virtual std::vector<float> ShownValues(int textIndex) const;            // one a level; empty for no such place
    const std::vector<float>& ColumnValues(std::string_view column) const;  // as written, one a level

private:
    std::shared_ptr<const SkillLevels> m_levels;
    int m_level = 0;
    float m_cooldownReduction = 0;
};

template<class Record>
struct SkillRecord : ISkillData {
    std::shared_ptr<ISkillData> Clone() const override {
        return std::make_shared<Record>(static_cast<const Record&>(*this));
    }
};
