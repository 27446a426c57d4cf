#pragma once
#include "base_hero_skill.h"

// A hero's skills, and the player's pending order to cast one.
class BaseHeroSkillModule {
public:
    SkillCharges charges;  // of the player's skill
    std::vector<Ref<BaseHeroSkill>> autoSkills;
    Vec3 targetPosition;           // of the latest order
    bool hasPendingSkill = false;  // a cast that the player ordered waits until the hero is in range and able to cast
    bool isSkillFinished = true;
    bool canCast = true;

    void LoadSkills(Node& hero);
    BaseHeroSkill* PlayerSkill() const { return m_playerSkill; }  // null without one
    std::vector<BaseHeroSkill*> AllSkills() const;                // the player's skill first
    BaseHeroSkill* GetSkill(int index) const;  // 0 is the player's skill; the hero's automatic skills follow
    BaseHeroSkill* FindReadySkill() const;     // an automatic skill to play in place of an attack, or null
    bool TryDodge(const Hit& hit) const;       // true if a skill dodges the hit
    bool IsInSkillRange(const Vec3& hero, const Vec3& place) const;
    // Returns the nearest position from which the player's skill reaches `place`.
    Vec3 CastPosition(const Vec3& hero, const Vec3& place) const;

private:
    Ref<BaseHeroSkill> m_playerSkill;
};
