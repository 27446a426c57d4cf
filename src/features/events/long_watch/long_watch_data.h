#pragma once
#include "player/progress.h"
#include "player/section.h"

class SaleBundleItemData;
class ShopItemData;

// Gifts for stars, with a track for each difficulty. The event never ends and needs no server.
class LongWatchData : public Section {
public:
    LongWatchData() : Section("event_long_watch") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = LongWatchData(); }

    // Older versions gave gifts for single maps through quests. Closes those quests, and skips one step of a track for
    // each gift that was already given.
    void MigrateMapQuests();
    int FirstStep(StarType stars) const { return std::max(m_firstSteps[int(stars)], 0); }  // earlier steps are skipped

    bool HasPass() const { return m_pass > 0; }
    void GrantPass();
    bool HasSeenPass() const { return m_hasSeenPass > 0; }
    void MarkPassSeen();

    bool IsTaken(StarType stars, int rowId) const { return m_taken[int(stars)].contains(rowId); }
    void SetTaken(StarType stars, int rowId);
    bool IsBonusTaken(StarType stars, bool forPassOwners) const;  // the bonus for winning all stars
    void SetBonusTaken(StarType stars, bool forPassOwners);

    bool IsSoldOut(const ShopItemData& pack) const;
    bool CanBuy(const SaleBundleItemData& pack) const;
    void AddBought(const ShopItemData& pack);

private:
    std::vector<int> m_bonuses[2];  // difficulties whose bonus is taken; [0]: free, [1]: for pass owners
    std::map<int, int> m_taken[3];  // by difficulty, then by the gift's row ID
    std::map<int, int> m_bought;    // by pack
    int m_firstSteps[3] = {};
    int m_isMigrated = 0, m_pass = 0, m_hasSeenPass = 0;
};
