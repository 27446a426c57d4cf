#include "daily_state.h"

#include "base/game_clock.h"
#include "base/log.h"
#include "day_rollover.h"
#include "player/profile.h"

void DailyState::DescribeSaved(SavedFields& saved) {
    saved("d", m_refreshDate), saved("f", social), saved("b", backupRestore), saved("0", ads),
        saved("1", m_canReceiveInvest);
    saved("4", m_refreshTime), saved("02", m_canReceiveMiniCard), saved("03", m_canReceiveSuperCard);
    saved("3", trialHero);
    saved("r", checkIn), saved("04", fortune), saved("05", m_day.consumed);
}

void DailyState::StoreRefreshTime() {
    const GameClock& time = GameClock::Instance();
    m_refreshDate = std::to_string(GameClock::ToDateTimeNumber(time.Now()));
    m_refreshTime = time.NowInSeconds();
}

void DailyState::InitData() {
    social.InitData();
    backupRestore.InitData();
    ads.InitData();
    checkIn.InitData();
    fortune.InitData();
    trialHero.InitData();
    m_canReceiveInvest = m_canReceiveMiniCard = m_canReceiveSuperCard = false;
    StoreRefreshTime();
    m_refreshTime = 0;
    m_day = {};
}

int64_t DailyState::SecondsToNextDay() const {
    const GameClock& time = GameClock::Instance();
    return std::max(m_day.SecondsLeft(time.NowInSeconds()), time.SecondsToEndOfGameDay());
}

void DailyState::RefreshData() {
    const GameClock& time = GameClock::Instance();
    if (m_refreshTime <= 0) {  // store the time now, or every start would count as the first day
        m_refreshTime = GameClock::ToSeconds(time.ParseDateTime(m_refreshDate));
        SaveSoon();
    }
    if (!time.IsSynced()) return;
    constexpr int64_t kDay = GameClock::DAY_SECONDS;
    m_day.end = (GameClock::DayFromTime(m_refreshTime) + 1) * kDay;
    const auto step = m_day.UpdatePeriod(time.NowInSeconds(), time.StartOfDay() + kDay, kDay);
    if (fortune.CorrectBoosterEnd() || step != ConsumedTime::STAYS) SaveSoon();
    if (step == ConsumedTime::RETURNS) StoreRefreshTime();
    if (step != ConsumedTime::BEGINS) {
        DailyBackupCounts::wasJustRestored = false;  // the restored profile is of today
        return;
    }
    Log::Info("[Data] Reset Daily Data");
    RefreshNewDay();
}

void DailyState::RefreshNewDay() {
    StoreRefreshTime();
    social.InitData();
    backupRestore.RefreshNewDay();
    ads.InitData();
    trialHero.received = 0;
    checkIn.RefreshNewDay();
    fortune.RefreshNewDay();
    m_canReceiveInvest = m_canReceiveMiniCard = m_canReceiveSuperCard = true;
    DayRollover::Run();
}

REGISTER_SECTION(DailyState, .cloud = "da", .load = 30, .refresh = 40)
