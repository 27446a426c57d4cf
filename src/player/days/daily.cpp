#include "daily.h"

#include "base/game_clock.h"
#include "base/log.h"
#include "day_rollover.h"
#include "player/base_user.h"

void Daily::DescribeSaved(SavedFields& saved) {
    saved("d", date), saved("f", social), saved("b", BackupRestore), saved("0", Ads), saved("1", canReceiveInvest);
    saved("4", timeSeconds), saved("02", _canReceiveMiniCard), saved("03", _canReceiveSuperCard);
    saved("3", TrialHero);
    saved("r", CheckIn), saved("04", Fortune), saved("05", m_day.lived);
}

void Daily::SetNow() {
    const GameClock& time = GameClock::Instance();
    date = std::to_string(GameClock::FormatTimeToSeconds(time.Now()));
    timeSeconds = time.NowInSeconds();
}

void Daily::InitData() {
    social.InitData(), BackupRestore.InitData(), Ads.InitData(), CheckIn.InitData(), Fortune.InitData();
    canReceiveInvest = _canReceiveMiniCard = _canReceiveSuperCard = false;
    TrialHero.InitData();
    SetNow();
    timeSeconds = 0, m_day = {};
}

bool Daily::CheckNewDay() const {
    const GameClock& time = GameClock::Instance();
    return time.IsSyncedTimeWithServer() && GameClock::DayFromTime(timeSeconds) < time.NowInDays() &&
           m_day.SecondsLeft(time.NowInSeconds()) == 0;
}

int64_t Daily::SecondsToNextDay() const {
    const GameClock& time = GameClock::Instance();
    return std::max(m_day.SecondsLeft(time.NowInSeconds()), time.GetEndTimeOfDaySecondsRemain());
}

void Daily::RefreshData() {
    const GameClock& time = GameClock::Instance();
    if (timeSeconds <= 0) timeSeconds = GameClock::ToSeconds(time.ToDateTimeFromLongString(date));
    if (!time.IsSyncedTimeWithServer()) return;
    constexpr int64_t kDay = GameClock::DAY_SECONDS;
    m_day.end = (GameClock::DayFromTime(timeSeconds) + 1) * kDay;
    const auto step = m_day.GoTo(time.NowInSeconds(), time.StartTimeOfDaySeconds() + kDay, kDay);
    if (Fortune.BringBackBooster() || step != LivedTime::STAYS) SaveSoon();
    if (step == LivedTime::RETURNS) SetNow();
    if (step != LivedTime::BEGINS) return;
    Log::Info("[Data] Reset Daily Data");
    RefreshNewDay();
}

void Daily::RefreshNewDay() {
    SetNow();
    social.InitData();
    BackupRestore.RefreshNewDay();
    Ads.InitData();
    TrialHero.received = 0;
    CheckIn.RefreshNewDay(), Fortune.RefreshNewDay();
    canReceiveInvest = _canReceiveMiniCard = _canReceiveSuperCard = true;
    DayRollover::Run();
}

REGISTER_SECTION(Daily, .cloud = "da", .load = 30, .refresh = 40)
