#include "sign_in_days.h"

#include "base/game_clock.h"
#include "features/quests/unclaimed_gifts.h"
#include "player/profile.h"

int SignInDays::DaysWithin(int64_t seconds) {
    const int64_t afterFirst = seconds - GameClock::Instance().SecondsToEndOfGameDay() - 1;
    return afterFirst > 0 ? int(1 + (afterFirst - 1) / GameClock::GameDaySeconds()) : 0;
}

bool SignInDays::UpdateDay() {
    const GameClock& time = GameClock::Instance();
    const auto step = m_today.UpdatePeriod(time.NowInSeconds(), time.EndOfGameDay(), GameClock::DAY_SECONDS);
    m_days += step == ConsumedTime::BEGINS;
    return step != ConsumedTime::STAYS;
}

// One more second, since the last second still belongs to the day.
int64_t SignInDays::SecondsToNext() const { return m_today.SecondsLeft(GameClock::Instance().NowInSeconds()) + 1; }

bool SignInDays::IsTaken(int gift) const { return std::ranges::find(m_taken, gift) != m_taken.end(); }

bool SignInDays::CanReach(int gift, int64_t secondsLeft) const { return gift < m_days + DaysWithin(secondsLeft); }

int SignInDays::CountUnclaimed(const Rows<GiftListData>& gifts) const {
    return int(std::ranges::count_if(gifts, [this](const auto& gift) { return CanTake(gift->id); }));
}

bool SignInDays::Take(int gift) {
    if (!CanTake(gift)) return false;
    m_taken.push_back(gift);
    return true;
}

void SignInDays::StoreUnclaimed(const Rows<GiftListData>& gifts) {
    for (const auto& row : gifts)
        if (Take(row->id)) Profile<UnclaimedGifts>().Add(row->GetGifts());
}
