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

// The runes that one hero has equipped in one set, in the order of equipping.
class EquippedRunes : public BaseItem {
public:
    std::vector<EquippedRune> runes;
    std::vector<RuneItem> oldRunes;  // only in older saves, which did not keep equipped runes in the bag
    void DescribeSaved(SavedFields& saved) override;
    Runes GetRunes() const;
    int CountRunes(int star) const;  // with at least `star` stars; negative: all
};
using RuneSet = std::map<int, EquippedRunes>;  // by hero id

// The player's runes, and five sets that assign them to heroes. One set is active. A rune can be equipped in several
// sets. After a change, the caller must save the section HeroEquipment.
class RuneBag : public Record {
public:
    static constexpr int kSets = 5, kSlots = 6;
    int capacity = 0;  // maximum number of free runes

    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void ApplyStored(Record* stored) override;
    void RefreshData() override;

    // The bag. Rewards and purchases are added even if it is full. Before offering more runes, check LacksRoomFor.
    std::shared_ptr<RuneItem> AddRune(const RuneItem& rune);  // adds a copy with a new uid
    void RemoveRune(std::shared_ptr<RuneItem> rune) { RemoveRune(Runes{std::move(rune)}); }
    void RemoveRune(Runes list);  // also unequips them in all sets
    void Clear();
    int CountRunes() const { return int(m_runes.size()); }  // also equipped ones, which need no capacity
    const Runes& FreeRunes() const { return m_freeRunes; }  // not equipped in the active set
    Runes UnequippedRunes() const;                          // not equipped in any set
    bool LacksRoomFor(int count) const { return int(m_freeRunes.size()) + count > capacity; }
    bool HasMaxRunes() const;  // true at the limit of this build, like HasMaxCapacity
    bool HasMaxCapacity() const;

    // Heroes, in the active set
    void EquipRune(const std::shared_ptr<RuneItem>& rune, int heroId, int slotIndex);  // replaces the rune in this slot
    void UnequipRune(const RuneItem& rune, int heroId);
    void UnequipRune(int slotIndex, int heroId);
    void UnequipInAllSets(const RuneItem& rune);
    Runes GetHeroRunes(int heroId) const;  // in the order of equipping
    std::shared_ptr<RuneItem> GetHeroRune(int heroId, int slotIndex) const;
    bool HasEquippedRune(int heroId, int slotIndex) const;
    bool HasEquippedRune(int heroId, const RuneItem& rune) const;
    int MaxRunesOfAnyHero(int star) const;                  // in one set, with at least this star
    std::vector<int> SetsWith(const RuneItem& rune) const;  // indices of the sets in which it is equipped

    // A set bonus needs a complete group of runes of one type. Runes count in the order in which they were equipped.
    static Rows<RuneItemData> GetSetBonuses(const Runes& list);  // one row for each complete group
    bool IsInSetBonus(const RuneItem& rune, int setSize, int heroId) const;

    // Merging turns three runes of the same type and star into one of the next star. The first rune is upgraded and
    // stays equipped. FindMergeable adds up to two others that no hero has equipped, those with the lowest levels.
    Runes FindMergeable(const std::shared_ptr<RuneItem>& rune) const;
    std::shared_ptr<RuneItem> Merge(const Runes& list);

    int ActiveSet() const { return m_activeSet; }
    // The last active set that has runes. It is active again after a restart.
    int LastFilledSet() const { return m_lastFilledSet; }
    void ActivateSet(int index);  // also saves
    const std::vector<int>& UnlockedSets() const { return m_unlockedSets; }
    void UnlockSet(int index);  // also saves
    bool IsSetUnlocked(int setIndex) const {
        return std::ranges::find(m_unlockedSets, setIndex) != m_unlockedSets.end();
    }
    int LastUnlockedSet() const;

private:
    RuneSet& ActiveRunes() { return m_sets[size_t(m_activeSet)]; }
    const RuneSet& ActiveRunes() const { return m_sets[size_t(m_activeSet)]; }
    const EquippedRunes& RunesOfHero(int heroId) const;
    void LinkEquippedRunes();
    void UpgradeOldSave();
    void UpdateEquipped();  // call after every change of equipped runes

    Runes m_runes, m_freeRunes;
    std::array<RuneSet, kSets> m_sets;
    int64_t m_nextUId = 0;
    int m_activeSet = 0, m_lastFilledSet = 0;
    std::vector<int> m_unlockedSets;
    std::vector<RuneItem> m_runesOld;  // only in older saves, whose runes had no uid
    RuneSet m_heroRunesOld;
};
