#include "mine_data.h"

#include "base/game_clock.h"
#include "base/kest_analytics.h"
#include "design/goods/shop_tables.h"
#include "profile.h"
#include "rewards.h"

#include <cmath>

static int64_t Now() { return GameClock::Instance().NowInSeconds(); }
void MineData::DescribeSaved(SavedFields& saved) {
    saved("l", m_level), saved("c", m_lastCollect), saved("u", m_upgradeEnd), saved("s", m_currentStorage);
    saved("e", m_counted.consumed);
}

void MineData::ApplyStored(Record* stored) {
    Section::ApplyStored(stored);
    m_level = std::max(m_level, 0);
    m_currentStorage = std::max(m_currentStorage, 0);
    constexpr int64_t kEndOfTime = 1'000'000'000'000;
    m_lastCollect = std::clamp<int64_t>(m_lastCollect, 0, kEndOfTime);
    m_upgradeEnd = std::clamp<int64_t>(m_upgradeEnd, 0, kEndOfTime);
    m_counted.end = m_lastCollect;
    m_counted.UpgradeOldSave(GameClock::DAY_SECONDS);
}

void MineData::RefreshData() {
    const int levels = Tables::mineLevels.Size();
    if (!GameClock::Instance().IsSynced() || levels == 0) return;
    const auto next = Tables::mineLevels[std::min(m_level, levels - 1)];
    if (ConsumedTime::CorrectEnd(m_upgradeEnd, Now(), next->time)) SaveSoon();
}

std::shared_ptr<const CrystalMineData> MineData::CurrentLevelData() const {
    const int levels = Tables::mineLevels.Size();
    if (levels == 0) return nullptr;
    return Tables::mineLevels[std::clamp(m_level, 1, levels) - 1];
}

int64_t MineData::FillTimeFromEmpty() const {
    const auto row = CurrentLevelData();
    return row && row->productionRate > 0 ? int64_t(row->storage) * 3600 / row->productionRate + 1 : 0;
}

// Counts no time twice, even if the clock was set back.
double MineData::ProducedSinceCollect(int64_t now) const {
    const int64_t fillStart = now - FillTimeFromEmpty();
    const int64_t since = m_lastCollect <= now ? std::max(m_lastCollect, fillStart) : fillStart;
    const auto row = CurrentLevelData();
    return row ? double(m_counted.UnconsumedSeconds(since, now)) * row->productionRate / 3600 : 0;
}

void MineData::MarkProductionCounted(int64_t now) {
    m_lastCollect = now;
    m_counted.Consume(m_lastCollect - FillTimeFromEmpty(), m_lastCollect);
}

int MineData::CrystalsAt(int64_t time) const {
    const auto row = CurrentLevelData();
    return row ? int(std::min(m_currentStorage + std::floor(ProducedSinceCollect(time)), double(row->storage)))
               : m_currentStorage;
}

int MineData::AvailableCrystals() const { return CrystalsAt(Now()); }

bool MineData::IsStorageFull() const {
    const auto row = CurrentLevelData();
    return row && AvailableCrystals() >= row->storage;
}

int64_t MineData::SecondsToFull() const {
    const auto row = CurrentLevelData();
    const double missing = row ? row->storage - (m_currentStorage + ProducedSinceCollect(Now())) : 0;
    return missing > 0 && row->productionRate > 0 ? int64_t(missing * 3600 / row->productionRate) : 0;
}

int MineData::CollectCrystals() {
    const int crystals = AvailableCrystals();
    m_currentStorage = 0;
    MarkProductionCounted(Now());
    SaveSoon();
    return crystals;
}

void MineData::StartUpgrade(const CrystalMineData& crystalMineData) {
    m_upgradeEnd = Now() + crystalMineData.time;
    SaveSoon();
}

void MineData::ShortenUpgrade() {
    m_upgradeEnd -= 60 * kMinutesSaved;
    FinishDueUpgrade();
    SaveSoon();
}

bool MineData::FinishDueUpgrade() {
    if (!GameClock::Instance().IsSynced() || IsUpgrading() || m_upgradeEnd < 1) return false;
    // The upgraded mine has been producing since the upgrade ended, so store the old level's production until then.
    UpdateCurrentStorage(std::min(std::max(m_upgradeEnd, m_lastCollect), Now()));
    m_upgradeEnd = 0;
    SaveSoon();
    if (IsMaxLevel()) return true;
    ++m_level;
    LevelledUp.RaiseGuarded(m_level);
    KestAnalytics::LogMineLevelUp(m_level, "crystal_mine");
    return true;
}

bool MineData::IsUpgrading() const { return Now() < m_upgradeEnd; }
bool MineData::IsMaxLevel() const { return m_level >= Tables::mineLevels.Size(); }
int64_t MineData::GetRemainingUpgradeTime() const { return m_upgradeEnd - Now(); }

void MineData::RaiseLevelTo(int value) {
    value = std::min(value, Tables::mineLevels.Size());
    if (value <= m_level) return;
    UpdateCurrentStorage(Now());
    const int upgradeCost = Tables::mineLevels[m_level]->gemCost;
    m_level = value;
    if (IsMaxLevel() && std::exchange(m_upgradeEnd, 0) > 0)
        Rewards::Give(BaseItem(0, upgradeCost, int(ItemType::Gem)), true, "crystal_mine");
    LevelledUp.RaiseGuarded(m_level);
    SaveSoon();
}

void MineData::SetStorage(int value) {
    if (value < 0) return;
    m_currentStorage = value;
    SaveSoon();
}

void MineData::UpdateCurrentStorage(int64_t now) {
    m_currentStorage = CrystalsAt(now);
    MarkProductionCounted(now);
}

REGISTER_SECTION(MineData, .cloud = "cm", .load = 60, .refresh = 45)
