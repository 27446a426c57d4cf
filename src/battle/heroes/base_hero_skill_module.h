#pragma once
#include "base_hero_skill.h"

// A hero's skills, and the one that he is on his way to cast.
class BaseHeroSkillModule {
public:
    SkillCharges charges;  // of the player's skill
    std::vector<Ref<BaseHeroSkill>> playerSkills, autoSkills;
    Vec3 targetPosition;           // where the last ordered one is to land
    bool hasPendingSkill = false;  // it is ordered, and waits until he is near enough, or free
    bool isSkillFinished = true;
    bool canCast = true;

    void LoadSkills(Node& hero);
    std::vector<BaseHeroSkill*> AllSkills() const;              // the player's first
    BaseHeroSkill* PlayerSkill() const { return GetSkill(0); }  // the player's, whatever he does now
    BaseHeroSkill* GetSkill(int index) const;                   // 0 is the player's, then his own in their order
    BaseHeroSkill* FindReadySkill() const;                      // of his own, instead of a blow
    bool TryDodge(const Hit& hit) const;                        // one of them keeps this blow from him
    bool IsInSkillRange(const Vec3& hero, const Vec3& place) const;
    Vec3 CastPosition(const Vec3& hero, const Vec3& place) const;  // from where he reaches it
};
