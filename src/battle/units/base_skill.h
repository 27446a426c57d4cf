#pragma once
#include "engine/engine.h"

class BaseUnit;
class Row;

enum class SKILL_TYPE { PASSIVE, ACTIVE_NO_TARGET, ACTIVE_TARGET };
ENUM_NAMES(SKILL_TYPE, PASSIVE, ACTIVE_NO_TARGET, ACTIVE_TARGET)

constexpr int kSkillLevels = 3;  // of towers and soldiers
template<class T>
using PerLevel = std::array<T, kSkillLevels>;
using SkillDetailsData = std::array<float, 6>;              // fill {0} to {5} of the skill's text
using SkillUnlockDetailsData = std::array<std::string, 6>;  // the same for all levels at once: "10/15/20"

// What a tower or soldier can learn in battle: its numbers for each level, its price and its button. One object for
// each design, "Skills/<name>", which all who may learn it point at; who has learnt what is in their `UnitSkill`. A
// class reads its columns in ReadLevel. Passive skills are never cast: most ride on the blows of those who know them.
class BaseSkill : public Component {
public:
    SKILL_TYPE myType = SKILL_TYPE::PASSIVE;
    std::string castClip;  // the clip of a cast
    std::string icon;
    std::string tableName;  // its table; as a rule that of its class
    FIELDS(Component, myType, castClip, icon, tableName)
    PerLevel<float> cooldown{};  // seconds between casts
    PerLevel<int> price{};       // gold, entry 0 to learn it

    void ReadSkillData();
    void ReducePrice(float fraction);  // against the table's price, however often it is called
    int GetPrice(int level) const { return level >= 0 && level < kSkillLevels ? price[level] : 0; }
    virtual SkillDetailsData GetDetails(int /*level*/) const { return {}; }
    virtual SkillUnlockDetailsData GetUnlockDetails() const { return {}; }
    virtual void PlaySkill(int /*level*/, BaseUnit& /*caster*/) {}

    static std::string GetUnlockDetails(const PerLevel<float>& values, bool isPercent);

protected:
    virtual void ReadLevel(const Row& row, int level);

private:
    PerLevel<int> m_tablePrice{};
};
