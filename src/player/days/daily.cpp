#include "daily.h"

#include "base/game_clock.h"
#include "base/log.h"
#include "day_rollover.h"
#include "player/profile.h"

void Daily::DescribeSaved(SavedFields& saved) {
    saved("d", m_date), saved("f", social), saved("b", backupRestore), saved("0", ads), saved("1", m_canReceiveInvest);
    saved("4", m_timeSeconds), saved("02", m_canReceiveMiniCard), saved("03", m_canReceiveSuperCard);
    saved("3", trialHero);
    saved("r", checkIn), saved("04", fortune), saved("05", m_day.lived);
}

void Daily::SetNow() {
    const GameClock& time = GameClock::Instance();
    m_date = std::to_string(GameClock::DateTimeDigits(time.Now()));
    m_timeSeconds = time.NowInSeconds();
}

void Daily::InitData() {
    social.InitData(), backupRestore.InitData(), ads.InitData(), checkIn.InitData(), fortune.InitData();
    m_canReceiveInvest = m_canReceiveMiniCard = m_canReceiveSuperCard = false;
    trialHero.InitData();
    SetNow();
    m_timeSeconds = 0, m_day = {};
}

int64_t Daily::SecondsToNextDay() const {
    const GameClock& time = GameClock::Instance();
    return std::max(m_day.SecondsLeft(time.NowInSeconds()), time.GetEndTimeOfDaySecondsRemain());
}

void Daily::RefreshData() {
    const GameClock& time = GameClock::Instance();
    if (m_timeSeconds <= 0) {  // stored at once: else each start would be on his first day
        m_timeSeconds = GameClock::ToSeconds(time.ToDateTimeFromLongString(m_date));
        SaveSoon();
    }
    if (!time.IsSyncedTimeWithServer()) return;
    constexpr int64_t kDay = GameClock::DAY_SECONDS;
    m_day.end = (GameClock::DayFromTime(m_timeSeconds) + 1) * kDay;
    const auto step = m_day.GoTo(time.NowInSeconds(), time.StartTimeOfDaySeconds() + kDay, kDay);
    if (fortune.BringBackBooster() || step != LivedTime::STAYS) SaveSoon();
    if (step == LivedTime::RETURNS) SetNow();
    if (step != LivedTime::BEGINS) return;
    Log::Info("[Data] Reset Daily Data");
    RefreshNewDay();
}

void Daily::RefreshNewDay() {
    SetNow();
    social.InitData();
    backupRestore.RefreshNewDay();
    ads.InitData();
    trialHero.received = 0;
    checkIn.RefreshNewDay(), fortune.RefreshNewDay();
    m_canReceiveInvest = m_canReceiveMiniCard = m_canReceiveSuperCard = true;
    DayRollover::Run();
}

REGISTER_SECTION(Daily, .cloud = "da", .load = 30, .refresh = 40)
