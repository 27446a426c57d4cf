#pragma once
#include "engine/engine.h"

class BaseUnit;
class Row;

enum class SKILL_TYPE { PASSIVE, ACTIVE_NO_TARGET, ACTIVE_TARGET };
ENUM_NAMES(SKILL_TYPE, PASSIVE, ACTIVE_NO_TARGET, ACTIVE_TARGET)

constexpr int kSkillLevels = 3;  // for skills of towers and soldiers
template<class T>
using PerLevel = std::array<T, kSkillLevels>;
using SkillDetailsData = std::array<float, 6>;              // values for {0} to {5} in the skill's text
using SkillUnlockDetailsData = std::array<std::string, 6>;  // the same for all levels together, such as "10/15/20"

// A skill that towers or soldiers can learn in battle: its values for each level, its price and its button. All units
// that can learn it share one object, the template "Skills/<name>"; UnitSkill holds the progress of each unit.
// Subclasses read their columns in ReadLevel. Passive skills are never cast; most of them improve attacks.
class BaseSkill : public Component {
public:
    SKILL_TYPE myType = SKILL_TYPE::PASSIVE;
    std::string castClip;  // animation clip of the cast
    std::string icon;
    std::string tableName;  // empty: the table named after the class
    FIELDS(Component, myType, castClip, icon, tableName)
    PerLevel<float> cooldown{};  // seconds between casts
    PerLevel<int> price{};       // gold for each level; the first entry buys the skill

    void ReadSkillData();
    void ReducePrice(float fraction);  // below the price in the table; replaces earlier reductions
    int GetPrice(int level) const { return level >= 0 && level < kSkillLevels ? price[level] : 0; }
    virtual SkillDetailsData GetDetails(int /*level*/) const { return {}; }
    virtual SkillUnlockDetailsData GetUnlockDetails() const { return {}; }
    virtual void PlaySkill(int /*level*/, BaseUnit& /*caster*/) {}

    // Returns "10/15/20", or only "10" if all levels have this value. `inPercent` writes fractions in percent.
    static std::string FormatLevels(const PerLevel<float>& values, bool inPercent);

protected:
    virtual void ReadLevel(const Row& row, int level);

private:
    PerLevel<int> m_tablePrice{};
};
