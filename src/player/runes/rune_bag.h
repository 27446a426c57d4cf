#pragma once
#include "design/goods/rune_item.h"
#include "design/rows.h"
#include "player/record.h"

#include <array>

class RuneItemData;

using Runes = std::vector<std::shared_ptr<RuneItem>>;

// Refers to a rune in the bag that a hero has equipped.
struct EquippedRune {
    int64_t uid = 0;
    int slotIndex = 0;
    std::shared_ptr<RuneItem> rune;  // null if the rune is not in the bag
    void DescribeSaved(SavedFields& saved) { saved("0", uid), saved("1", slotIndex); }
};

// The runes that one hero has equipped in one loadout, in the order of equipping.
class EquippedRunes : public BaseItem {
public:
    std::vector<EquippedRune> runes;
    std::vector<RuneItem> oldRunes;  // only in older saves, which did not keep equipped runes in the bag
    void DescribeSaved(SavedFields& saved) override;
    Runes GetRunes() const;
    int CountRunes(int star) const;  // with at least this star, from 0; negative: all
};
using RuneLoadout = std::map<int, EquippedRunes>;  // by hero id

// The player's runes, and five loadouts that assign them to heroes. One loadout is active. A rune can be equipped in
// several loadouts. Texts and templates call loadouts sets. In code, a set is a group of equal runes that has a bonus.
// After a change, the caller must save the section HeroEquipment.
class RuneBag : public Record {
public:
    static constexpr int kLoadouts = 5, kSlots = 6;
    int capacity = 0;  // maximum number of FreeRunes

    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void ApplyStored(Record* stored) override;
    void RefreshData() override;

    // The bag. Rewards and purchases are added even if it is full. Before offering more runes, check LacksRoomFor.
    std::shared_ptr<RuneItem> AddRune(const RuneItem& rune);  // adds a copy with a new uid
    void RemoveRune(std::shared_ptr<RuneItem> rune) { RemoveRune(Runes{std::move(rune)}); }
    void RemoveRune(Runes list);  // also unequips them in all loadouts
    void Clear();
    int CountRunes() const { return int(m_runes.size()); }  // also equipped ones
    const Runes& FreeRunes() const { return m_freeRunes; }  // not equipped in the active loadout
    Runes UnequippedRunes() const;                          // not equipped in any loadout
    bool LacksRoomFor(int count) const { return int(m_freeRunes.size()) + count > capacity; }
    bool HasMaxRunes() const;  // true at the limit of this build, like HasMaxCapacity
    bool HasMaxCapacity() const;

    // Heroes, in the active loadout
    void EquipRune(const std::shared_ptr<RuneItem>& rune, int heroId, int slotIndex);  // replaces the rune in this slot
    void UnequipRune(int heroId, const RuneItem& rune);
    void UnequipRune(int heroId, int slotIndex);
    void UnequipInAllLoadouts(const RuneItem& rune);
    Runes GetHeroRunes(int heroId) const;  // in the order of equipping
    std::shared_ptr<RuneItem> GetHeroRune(int heroId, int slotIndex) const;
    bool HasEquippedRune(int heroId, int slotIndex) const;
    bool HasEquippedRune(int heroId, const RuneItem& rune) const;
    int MaxRunesOfAnyHero(int star) const;                      // in one loadout, with at least this star, from 0
    std::vector<int> LoadoutsWith(const RuneItem& rune) const;  // indices of the loadouts in which it is equipped

    // A set bonus needs a complete group of runes of one type. Runes count in the order in which they were equipped.
    static Rows<RuneItemData> GetSetBonuses(const Runes& list);  // one row for each complete group
    bool IsInSetBonus(int heroId, const RuneItem& rune, int setSize) const;

    // Merging turns three runes of the same type and star into one of the next star. The first rune is upgraded and
    // stays equipped. FindMergeable adds up to two others that no hero has equipped, those with the lowest levels.
    Runes FindMergeable(const std::shared_ptr<RuneItem>& rune) const;
    std::shared_ptr<RuneItem> Merge(const Runes& list);

    int ActiveLoadout() const { return m_activeLoadout; }
    // The last active loadout that has runes. It is active again after a restart.
    int LastFilledLoadout() const { return m_lastFilledLoadout; }
    void ActivateLoadout(int index);  // also saves
    const std::vector<int>& UnlockedLoadouts() const { return m_unlockedLoadouts; }
    void UnlockLoadout(int index);  // also saves
    bool IsLoadoutUnlocked(int index) const {
        return std::ranges::find(m_unlockedLoadouts, index) != m_unlockedLoadouts.end();
    }
    int LastUnlockedLoadout() const;

private:
    RuneLoadout& ActiveRunes() { return m_loadouts[size_t(m_activeLoadout)]; }
    const RuneLoadout& ActiveRunes() const { return m_loadouts[size_t(m_activeLoadout)]; }
    const EquippedRunes& RunesOfHero(int heroId) const;
    void LinkEquippedRunes();
    void UpgradeOldSave();
    void UpdateEquipped();  // call after every change of equipped runes

    Runes m_runes, m_freeRunes;
    std::array<RuneLoadout, kLoadouts> m_loadouts;
    int64_t m_nextUId = 0;
    int m_activeLoadout = 0, m_lastFilledLoadout = 0;
    std::vector<int> m_unlockedLoadouts;
    std::vector<RuneItem> m_runesOld;  // only in older saves, whose runes had no uid
    RuneLoadout m_heroRunesOld;
};
