#pragma once
#include "base/types/hero_type.h"
#include "skill.h"

class HeroSkins;
struct HeroStatBreakdown;

// What the player has made of a hero. Its id is the hero's place in the list and his HeroType. Whoever changes it saves
// the section Progress.
class HeroItem : public BaseItem {
public:
    int level = 0;
    float exp = 0;                         // all he ever got
    float unlocked = 0;                    // above 0: the player owns him
    std::vector<Skill> passives, actives;  // three that he uses by himself, and the player's
    int sortIndex = 0;                     // where screens show him

    // By one level, for gems or in a battle. There it is told at once, with his id and level alone: the profile has it
    // only when the battle has been fought out.
    static inline Event<const HeroItem&> LevelledUp;

    HeroItem() = default;
    HeroItem(int id, int type) : BaseItem(id, 0, type) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData();
    void ApplyStored(const BaseItem* stored) override;

    bool IsUnlocked() const { return unlocked > 0; }
    void SetUnlocked(bool unlock) { this->unlocked = unlock; }
    HeroType GetHeroType() const { return HeroType(id); }
    void SetLevel(int level) { this->level = level; }
    void AddLevel(int increment) { level += increment; }

    HeroStatBreakdown ComputeStats() const;  // by his table and all that the player has made of him; worked out anew

    Skill* GetSkill(int index);   // 0 is the active one; none outside the list
    int FreeSkillPoints() const;  // none for a hero who is not owned
    void ResetSkills();
    void UnlockAllSkills();
    void ClampSkillLevels();  // no skill above what this build allows

    // His skins, which the section Accessory holds.
    int SelectedSkin() const;
    bool SelectSkin(int skinId);
    bool OwnsSkin(int skinId) const;
    bool IsNewSkin(int skinId) const;
    HeroSkins& GetSkins() const;
};
