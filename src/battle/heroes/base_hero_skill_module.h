#pragma once
#include "base_hero_skill.h"

// A hero's skills, and the one that he is on his way to cast.
class BaseHeroSkillModule {
public:
    SkillCharges charges;  // of the player's skill
    std::vector<Ref<BaseHeroSkill>> playerSkills, ownSkills;
    Vec3 nextPoint;                 // where the last ordered one is to land
    bool skillActiveReady = false;  // it is ordered, and waits until he is near enough, or free
    bool isPlaySkillFinish = true;
    bool canSkill = true;

    void LoadSkill(Node& hero);
    std::vector<BaseHeroSkill*> AllSkills() const;                  // the player's first
    BaseHeroSkill* GetSkillCurrent() const { return GetSkill(0); }  // the player's, whatever he does now
    BaseHeroSkill* GetSkill(int index) const;                       // 0 is the player's, then his own in their order
    BaseHeroSkill* GetSkillReady() const;                           // of his own, instead of a blow
    bool Dodges(const Hit& hit) const;                              // one of them keeps this blow from him
    bool CheckUseSkillInRange(const Vec3& hero, const Vec3& place) const;
    Vec3 GetPointSkill(const Vec3& hero, const Vec3& place) const;  // from where he reaches it
};
