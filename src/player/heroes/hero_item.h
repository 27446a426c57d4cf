#pragma once
#include "base/types/hero_type.h"
#include "skill.h"

class HeroSkins;
struct HeroStatBreakdown;

// The player's progress with one hero. The id is the HeroType and the index in Progress::heroes. After a change, the
// caller must save the section Progress.
class HeroItem : public BaseItem {
public:
    int level = 0;
    float exp = 0;                         // total since level 1
    float unlocked = 0;                    // above 0: the player owns the hero
    std::vector<Skill> passives, actives;  // three automatic skills; one that the player casts
    int sortIndex = 0;                     // position on screens

    // Raised for each new level, bought with gems or won in a battle. During a battle the event's item is a copy
    // without skills; the profile changes when the battle ends.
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

    // Calculated anew from the hero's table, level, skills, upgrades, runes and skin.
    HeroStatBreakdown ComputeStats() const;

    Skill* GetSkill(int index);   // 0: the active skill; null for an unknown index
    int FreeSkillPoints() const;  // 0 for a hero that the player does not own
    void ResetSkills();
    void UnlockAllSkills();
    void ClampSkillLevels();  // limits all skills to the maximum of this build

    // Skins. They are stored in the section HeroEquipment.
    int SelectedSkin() const;
    bool SelectSkin(int skinId);
    bool OwnsSkin(int skinId) const;
    bool IsNewSkin(int skinId) const;
    HeroSkins& GetSkins() const;
};
