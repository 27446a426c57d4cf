#pragma once
#include "base/lived_time.h"
#include "design/goods/crystal_mine_data.h"
#include "section.h"

// The mine that makes crystals in real time, also while the game is closed. All times are seconds of GameClock.
class MineData : public Section {
public:
    static inline Event<int> Dug;  // down to this level

    MineData() : Section("crystal_mine") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { m_level = 1; }  // and full: a welcome
    void InsertData(Record* stored) override;
    void RefreshData() override;  // back in the present, when the device's clock was ahead

    int Level() const { return m_level; }
    std::shared_ptr<const CrystalMineData> GetDataByLevel() const;  // none only without a table
    int GetCrystalToCollect() const;
    bool IsMineStorageFull() const;
    int64_t GetSecondsToFullMineStorage() const;
    int CollectCrystal();  // how many: the caller gives them to the player

    void Upgrade(const CrystalMineData& crystalMineData);  // begins one
    static constexpr int kMinutesSaved = 15;
    void DecreaseUpgradeTime();  // by so many
    bool CheckUpgradeDone();     // finishes one that is due, once the server has told the time; true: it did
    bool IsUpgrading() const;
    bool IsMaxLevel() const;
    int64_t GetRemainingUpgradeTime() const;

    // A gift, perhaps one that was paid for long ago: never back up, and what is being dug for comes on top.
    void DeepenTo(int value);
    void SetStorage(int value);  // what has been made since the last count comes on top

private:
    int64_t SecondsToFill() const;
    double Production(int64_t now) const;
    int CrystalsAt(int64_t time) const;
    void MarkCounted(int64_t now);           // the hours until then; the stock stays
    void UpdateCurrentStorage(int64_t now);  // with what was made until then
    int m_level = 0;
    int m_currentStorage = 0;     // as it was at m_lastCollect: CrystalsAt adds what has been made since
    int64_t m_lastCollect = 0;    // or when the mine was last deepened
    int64_t m_finishUpgrade = 0;  // 0: no upgrade runs
    LivedTime m_counted;          // hours whose crystals are in m_currentStorage, or have been fetched
};
