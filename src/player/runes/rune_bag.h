#pragma once
#include "design/goods/rune_item.h"
#include "design/rows.h"
#include "player/record.h"

#include <array>

class RuneItemData;

using Runes = std::vector<std::shared_ptr<RuneItem>>;

// A rune on a hero. It stays in the bag; this only names it.
struct EquippedRune {
    int64_t uid = 0;
    int slotIndex = 0;
    std::shared_ptr<RuneItem> rune;  // none when the bag does not hold it
    void DescribeSaved(SavedFields& saved) { saved("0", uid), saved("1", slotIndex); }
};

// What one hero wears in one set, in the order in which he put it on.
class EquippedRunes : public BaseItem {
public:
    std::vector<EquippedRune> runes;
    std::vector<RuneItem> oldRunes;  // of profiles that had no bag for worn runes
    void DescribeSaved(SavedFields& saved) override;
    Runes GetRunes() const;
    int CountRunes(int star) const;  // below 0: of any star
};
using RuneSet = std::map<int, EquippedRunes>;  // by hero

// The player's runes and five sets of them for the heroes, one of which is in use. A rune can be worn in several sets.
// Whoever changes something saves the section Accessory.
class RuneBag : public Record {
public:
    static constexpr int kSets = 5, kSlots = 6;
    int capacity = 0;  // places in the bag

    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void ApplyStored(Record* stored) override;
    void RefreshData() override;

    // The bag. A full one still takes what was won or paid for: LacksRoomFor is for those who offer more.
    std::shared_ptr<RuneItem> AddRune(const RuneItem& rune);  // a copy with a number of its own
    void RemoveRune(std::shared_ptr<RuneItem> rune) { RemoveRune(Runes{std::move(rune)}); }
    void RemoveRune(Runes list);  // and takes them off all heroes
    void Clear();
    int CountRunes() const { return int(m_runes.size()); }  // also those worn, which take no room
    const Runes& FreeRunes() const { return m_freeRunes; }  // not worn in the set in use
    Runes UnequippedRunes() const;                          // worn in no set
    bool LacksRoomFor(int count) const { return int(m_freeRunes.size()) + count > capacity; }
    bool HasMaxRunes() const;  // as many runes, or places, as this build allows
    bool HasMaxCapacity() const;

    // Heroes, in the set in use
    void EquipRune(const std::shared_ptr<RuneItem>& rune, int heroId, int slotIndex);  // in place of what is there
    void UnequipRune(const RuneItem& rune, int heroId);
    void UnequipRune(int slotIndex, int heroId);
    void UnequipInAllSets(const RuneItem& rune);
    Runes GetHeroRunes(int heroId) const;  // in the order in which he put them on
    std::shared_ptr<RuneItem> GetHeroRune(int heroId, int slotIndex) const;
    bool HasEquippedRune(int heroId, int slotIndex) const;
    bool HasEquippedRune(int heroId, const RuneItem& rune) const;
    int MaxRunesOfAnyHero(int star) const;
    std::vector<int> SetsWith(const RuneItem& rune) const;  // in which it is worn

    // Runes of one kind count for their set's bonus in whole groups only, in the order in which they were put on.
    static Rows<RuneItemData> GetSetBonuses(const Runes& list);  // a row for each whole group
    bool IsInSetBonus(const RuneItem& rune, int setSize, int heroId) const;

    // Three runes of one kind and star become one of the next star: the first, which keeps its place on heroes.
    Runes FindMergeable(const std::shared_ptr<RuneItem>& rune) const;  // with others that nobody wears, weakest first
    std::shared_ptr<RuneItem> Merge(const Runes& list);

    int ActiveSet() const { return m_activeSet; }
    int LastFilledSet() const {
        return m_lastFilledSet;
    }                             // the last one in use that still has runes: he goes on with it
    void ActivateSet(int index);  // and saves
    const std::vector<int>& UnlockedSets() const { return m_unlockedSets; }
    void UnlockSet(int index);  // and saves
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
    void UpdateEquipped();  // after every change of who wears what

    Runes m_runes, m_freeRunes;
    std::array<RuneSet, kSets> m_sets;
    int64_t m_nextUId = 0;
    int m_activeSet = 0, m_lastFilledSet = 0;
    std::vector<int> m_unlockedSets;
    std::vector<RuneItem> m_runesOld;  // a bag that gave no numbers to its runes
    RuneSet m_heroRunesOld;
};
