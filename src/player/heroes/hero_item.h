#pragma once
#include "base/types/hero_type.h"
#include "skill.h"

class HeroSkin;
struct HeroStrength;

// What the player has made of a hero. Its id is the hero's place in the list and his HeroType. Whoever changes it saves
// the section Progress.
class HeroItem : public BaseItem {
public:
    int level = 0;
    float exp = 0;                         // all he ever got
    float unlock = 0;                      // above 0: the player owns him
    std::vector<Skill> passives, actives;  // three that he uses by himself, and the player's
    int sortIndex = 0;                     // where screens show him

    // By one level, for gems or in a battle. There it is told at once, with his id and level alone: the profile has it
    // only when the battle has been fought out.
    static inline Event<const HeroItem&> Risen;

    HeroItem() = default;
    HeroItem(int id, int type) : BaseItem(id, 0, type) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData();
    void InsertData(const BaseItem* stored) override;

    bool IsUnlock() const { return unlock > 0; }
    void SetUnlock(bool unlock) { this->unlock = unlock; }
    HeroType GetHeroType() const { return HeroType(id); }
    void SetLevel(int level) { this->level = level; }
    void AddLevel(int increment) { level += increment; }

    HeroStrength Strength() const;  // by his table and all that the player has made of him; worked out anew

    Skill* GetSkill(int index);   // 0 is the active one; none outside the list
    int FreeSkillPoints() const;  // none for a hero who is not owned
    void ResetAllLevelSkill();
    void EnableAllSkill();
    void CheckHackSkill();  // no skill above what this build allows

    // His skins, which the section Accessory holds.
    int GetSkinSelectedId() const;
    bool SetSkinSelect(int skinId);
    bool CheckSkinOwner(int skinId) const;
    bool CheckNewSkin(int skinId) const;
    HeroSkin& GetAllSkin() const;
};
