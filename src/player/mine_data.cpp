#include "mine_data.h"

#include "base/game_clock.h"
#include "base/kest_analytics.h"
#include "base_user.h"
#include "design/base_data.h"

#include <cmath>

static int64_t Now() { return GameClock::Instance().NowInSeconds(); }
static int Levels() {
    const BaseData& design = BaseData::Instance();
    return design.HasLocalData(LocalDataType::CrystalMine) ? design.RowCount(LocalDataType::CrystalMine) : 0;
}

void MineData::DescribeSaved(SavedFields& saved) {
    saved("l", level), saved("c", lastCollect), saved("u", finishUpgrade), saved("s", currentStorage);
    saved("e", m_emptied.lived);
}

void MineData::InsertData(Record* stored) {
    Section::InsertData(stored);
    level = std::max(level, 0);
    currentStorage = std::max(currentStorage, 0);
    constexpr int64_t kEndOfTime = 1'000'000'000'000;
    lastCollect = std::clamp<int64_t>(lastCollect, 0, kEndOfTime);
    finishUpgrade = std::clamp<int64_t>(finishUpgrade, 0, kEndOfTime);
    m_emptied.end = lastCollect, m_emptied.Adopt(GameClock::DAY_SECONDS);
}

void MineData::RefreshData() {
    if (!GameClock::Instance().IsSyncedTimeWithServer()) return;
    int64_t longest = 0;
    for (int i = 0; i < Levels(); ++i)
        longest = std::max<int64_t>(
            longest, BaseData::Instance().GetLocalData<CrystalMineData>(LocalDataType::CrystalMine, i)->time);
    if (LivedTime::BringBack(finishUpgrade, Now(), longest)) SaveSoon();
}

std::shared_ptr<const CrystalMineData> MineData::GetDataByLevel() const {
    const int levels = Levels();
    if (levels == 0) return nullptr;
    return BaseData::Instance().GetLocalData<CrystalMineData>(LocalDataType::CrystalMine,
                                                              std::clamp(level, 1, levels) - 1);
}

int64_t MineData::SecondsToFill() const {
    const auto row = GetDataByLevel();
    return row && row->productionRate > 0 ? int64_t(row->storage) * 3600 / row->productionRate + 1 : 0;
}

// Each hour counts once, however often the clock comes by.
double MineData::Production() const {
    const int64_t now = Now(), filling = now - SecondsToFill();
    const int64_t since = lastCollect <= now ? std::max(lastCollect, filling) : filling;
    const auto row = GetDataByLevel();
    return row ? double(m_emptied.CountNew(since, now)) * row->productionRate / 3600 : 0;
}

void MineData::Empty() {
    lastCollect = Now();
    m_emptied.Live(lastCollect - SecondsToFill(), lastCollect);
}

int MineData::GetCrystalToCollect() const {
    const auto row = GetDataByLevel();
    return row ? int(std::min(currentStorage + std::floor(Production()), double(row->storage))) : currentStorage;
}

float MineData::GetRawCrystalToCollect() const {
    const auto row = GetDataByLevel();
    return row ? float(std::min(currentStorage + Production(), double(row->storage))) : float(currentStorage);
}

bool MineData::IsMineStorageFull() const {
    const auto row = GetDataByLevel();
    return row && GetCrystalToCollect() >= row->storage;
}

int64_t MineData::GetSecondsToFullMineStorage() const {
    const auto row = GetDataByLevel();
    const double missing = row ? row->storage - (currentStorage + Production()) : 0;
    return missing > 0 && row->productionRate > 0 ? int64_t(missing * 3600 / row->productionRate) : 0;
}

void MineData::CollectCrystal() {
    currentStorage = 0;
    Empty();
    SaveSoon();
}

void MineData::Upgrade(const CrystalMineData& crystalMineData) {
    finishUpgrade = Now() + crystalMineData.time;
    SaveSoon();
}

void MineData::DecreaseUpgradeTime() {
    finishUpgrade -= 900;
    CheckUpgradeDone();
    SaveSoon();
}

bool MineData::CheckUpgradeDone() {
    if (!GameClock::Instance().IsSyncedTimeWithServer() || IsUpgrading() || finishUpgrade < 1) return false;
    UpdateCurrentStorage();
    SaveSoon();
    if (IsMaxLevel()) return true;
    ++level;
    Dug.RaiseGuarded(level);
    KestAnalytics::CrystalMineUpLevel(level, "crystal_mine");
    return true;
}

bool MineData::IsUpgrading() const { return Now() < finishUpgrade; }
bool MineData::IsMaxLevel() const { return level >= Levels(); }
int64_t MineData::GetRemainingUpgradeTime() const { return finishUpgrade - Now(); }

void MineData::DeepenTo(int value) {
    value = std::min(value, Levels());
    if (value <= level) return;
    const int64_t digging = finishUpgrade;
    UpdateCurrentStorage();
    finishUpgrade = digging;
    level = value;
    Dug.RaiseGuarded(level);
    SaveSoon();
}

void MineData::SetStorage(int value) {
    if (value < 0) return;
    currentStorage = value;
    SaveSoon();
}

void MineData::UpdateCurrentStorage() {
    currentStorage = GetCrystalToCollect();
    Empty();
    finishUpgrade = 0;
}

REGISTER_SECTION(MineData, .cloud = "cm", .load = 60, .refresh = 45)
