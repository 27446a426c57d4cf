#pragma once
#include "base/consumed_time.h"
#include "design/goods/crystal_mine_data.h"
#include "section.h"

// The mine that makes crystals in real time, also while the game is closed. All times are seconds of GameClock.
class MineData : public Section {
public:
    static inline Event<int> LevelledUp;  // down to this level

    MineData() : Section("crystal_mine") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { m_level = 1; }  // and full: a welcome
    void ApplyStored(Record* stored) override;
    void RefreshData() override;  // back in the present, when the device's clock was ahead

    int Level() const { return m_level; }
    std::shared_ptr<const CrystalMineData> CurrentLevelData() const;  // none only without a table
    int AvailableCrystals() const;
    bool IsStorageFull() const;
    int64_t SecondsToFull() const;
    int CollectCrystals();  // how many: the caller gives them to the player

    void StartUpgrade(const CrystalMineData& crystalMineData);  // begins one
    static constexpr int kMinutesSaved = 15;
    void ShortenUpgrade();    // by so many
    bool FinishDueUpgrade();  // finishes one that is due, once the server has told the time; true: it did
    bool IsUpgrading() const;
    bool IsMaxLevel() const;
    int64_t GetRemainingUpgradeTime() const;

    // A gift, perhaps one that was paid for long ago: never back up, and what is being dug for comes on top.
    void RaiseLevelTo(int value);
    void SetStorage(int value);  // what has been made since the last count comes on top

private:
    int64_t FillTimeFromEmpty() const;
    double ProducedSinceCollect(int64_t now) const;
    int CrystalsAt(int64_t time) const;
    void MarkProductionCounted(int64_t now);  // the hours until then; the stock stays
    void UpdateCurrentStorage(int64_t now);   // with what was made until then
    int m_level = 0;
    int m_currentStorage = 0;   // as it was at m_lastCollect: CrystalsAt adds what has been made since
    int64_t m_lastCollect = 0;  // or when the mine was last deepened
    int64_t m_upgradeEnd = 0;   // 0: no upgrade runs
    ConsumedTime m_counted;     // hours whose crystals are in m_currentStorage, or have been fetched
};
