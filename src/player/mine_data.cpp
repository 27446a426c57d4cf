#include "mine_data.h"

#include "base/game_clock.h"
#include "base/kest_analytics.h"
#include "design/goods/shop_tables.h"
#include "profile.h"

#include <cmath>

static int64_t Now() { return GameClock::Instance().NowInSeconds(); }
void MineData::DescribeSaved(SavedFields& saved) {
    saved("l", m_level), saved("c", m_lastCollect), saved("u", m_finishUpgrade), saved("s", m_currentStorage);
    saved("e", m_counted.lived);
}

void MineData::InsertData(Record* stored) {
    Section::InsertData(stored);
    m_level = std::max(m_level, 0);
    m_currentStorage = std::max(m_currentStorage, 0);
    constexpr int64_t kEndOfTime = 1'000'000'000'000;
    m_lastCollect = std::clamp<int64_t>(m_lastCollect, 0, kEndOfTime);
    m_finishUpgrade = std::clamp<int64_t>(m_finishUpgrade, 0, kEndOfTime);
    m_counted.end = m_lastCollect, m_counted.Adopt(GameClock::DAY_SECONDS);
}

void MineData::RefreshData() {
    if (!GameClock::Instance().IsSyncedTimeWithServer()) return;
    int64_t longest = 0;
    for (int i = 0; i < Tables::mineLevels.Size(); ++i)
        longest = std::max<int64_t>(longest, Tables::mineLevels[i]->time);
    if (LivedTime::BringBack(m_finishUpgrade, Now(), longest)) SaveSoon();
}

std::shared_ptr<const CrystalMineData> MineData::GetDataByLevel() const {
    const int levels = Tables::mineLevels.Size();
    if (levels == 0) return nullptr;
    return Tables::mineLevels[std::clamp(m_level, 1, levels) - 1];
}

int64_t MineData::SecondsToFill() const {
    const auto row = GetDataByLevel();
    return row && row->productionRate > 0 ? int64_t(row->storage) * 3600 / row->productionRate + 1 : 0;
}

// Each hour counts once, however often the clock comes by.
double MineData::Production(int64_t now) const {
    const int64_t filling = now - SecondsToFill();
    const int64_t since = m_lastCollect <= now ? std::max(m_lastCollect, filling) : filling;
    const auto row = GetDataByLevel();
    return row ? double(m_counted.CountNew(since, now)) * row->productionRate / 3600 : 0;
}

void MineData::MarkCounted(int64_t now) {
    m_lastCollect = now;
    m_counted.Live(m_lastCollect - SecondsToFill(), m_lastCollect);
}

int MineData::CrystalsAt(int64_t time) const {
    const auto row = GetDataByLevel();
    return row ? int(std::min(m_currentStorage + std::floor(Production(time)), double(row->storage)))
               : m_currentStorage;
}

int MineData::GetCrystalToCollect() const { return CrystalsAt(Now()); }

bool MineData::IsMineStorageFull() const {
    const auto row = GetDataByLevel();
    return row && GetCrystalToCollect() >= row->storage;
}

int64_t MineData::GetSecondsToFullMineStorage() const {
    const auto row = GetDataByLevel();
    const double missing = row ? row->storage - (m_currentStorage + Production(Now())) : 0;
    return missing > 0 && row->productionRate > 0 ? int64_t(missing * 3600 / row->productionRate) : 0;
}

int MineData::CollectCrystal() {
    const int dug = GetCrystalToCollect();
    m_currentStorage = 0;
    MarkCounted(Now());
    SaveSoon();
    return dug;
}

void MineData::Upgrade(const CrystalMineData& crystalMineData) {
    m_finishUpgrade = Now() + crystalMineData.time;
    SaveSoon();
}

void MineData::DecreaseUpgradeTime() {
    m_finishUpgrade -= 60 * kMinutesSaved;
    CheckUpgradeDone();
    SaveSoon();
}

bool MineData::CheckUpgradeDone() {
    if (!GameClock::Instance().IsSyncedTimeWithServer() || IsUpgrading() || m_finishUpgrade < 1) return false;
    // From then on the deeper mine has been at work, though nobody looked.
    UpdateCurrentStorage(std::min(std::max(m_finishUpgrade, m_lastCollect), Now()));
    m_finishUpgrade = 0;
    SaveSoon();
    if (IsMaxLevel()) return true;
    ++m_level;
    Dug.RaiseGuarded(m_level);
    KestAnalytics::CrystalMineUpLevel(m_level, "crystal_mine");
    return true;
}

bool MineData::IsUpgrading() const { return Now() < m_finishUpgrade; }
bool MineData::IsMaxLevel() const { return m_level >= Tables::mineLevels.Size(); }
int64_t MineData::GetRemainingUpgradeTime() const { return m_finishUpgrade - Now(); }

void MineData::DeepenTo(int value) {
    value = std::min(value, Tables::mineLevels.Size());
    if (value <= m_level) return;
    UpdateCurrentStorage(Now());
    m_level = value;
    Dug.RaiseGuarded(m_level);
    SaveSoon();
}

void MineData::SetStorage(int value) {
    if (value < 0) return;
    m_currentStorage = value;
    SaveSoon();
}

void MineData::UpdateCurrentStorage(int64_t now) {
    m_currentStorage = CrystalsAt(now);
    MarkCounted(now);
}

REGISTER_SECTION(MineData, .cloud = "cm", .load = 60, .refresh = 45)
