#pragma once
#include "base/consumed_time.h"
#include "design/goods/crystal_mine_data.h"
#include "section.h"

// The crystal mine, which produces in real time, even while the game is closed. All times are in seconds of GameClock.
class MineData : public Section {
public:
    static inline Event<int> LevelledUp;  // the new level

    MineData() : Section("crystal_mine") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { m_level = 1; }  // full at first, since m_lastCollect is 0
    void ApplyStored(Record* stored) override;
    void RefreshData() override;  // corrects an upgrade's end that was set while the device's clock was ahead

    int Level() const { return m_level; }
    std::shared_ptr<const CrystalMineData> CurrentLevelData() const;  // null if the table is empty
    int AvailableCrystals() const;
    bool IsStorageFull() const;
    int64_t SecondsToFull() const;
    int CollectCrystals();  // returns the number of crystals; the caller must give them to the player

    void StartUpgrade(const CrystalMineData& crystalMineData);
    static constexpr int kMinutesSaved = 15;
    void ShortenUpgrade();  // by kMinutesSaved
    // Returns whether a due upgrade was finished. Always false before the server has told the time.
    bool FinishDueUpgrade();
    bool IsUpgrading() const;
    bool IsMaxLevel() const;
    int64_t GetRemainingUpgradeTime() const;  // below 0 once the upgrade is due

    // Raises the level at once, for a gift. Never lowers it. An upgrade in progress continues and adds another level.
    // At the highest level it ends instead, and the player gets its price back.
    void RaiseLevelTo(int value);
    // Sets the stored crystals. Those produced since the last collection are available in addition.
    void SetStorage(int value);

private:
    int64_t FillTimeFromEmpty() const;
    double ProducedSinceCollect(int64_t now) const;
    int CrystalsAt(int64_t time) const;
    void MarkProductionCounted(int64_t now);  // up to `now`; does not change m_currentStorage
    void UpdateCurrentStorage(int64_t now);   // adds everything produced until `now`
    int m_level = 0;
    int m_currentStorage = 0;   // at m_lastCollect; CrystalsAt adds what was produced since
    int64_t m_lastCollect = 0;  // time of the last collection or level change
    int64_t m_upgradeEnd = 0;   // 0: no upgrade in progress
    ConsumedTime m_counted;     // the time whose crystals were collected or added to m_currentStorage
};
