#include "fortune_wheel_state.h"

#include "base/consumed_time.h"
#include "base/game_clock.h"
#include "daily_state.h"
#include "design/config_statics.h"
#include "player/grant_handler.h"
#include "player/money.h"
#include "player/profile.h"

void FortuneWheelState::DescribeSaved(SavedFields& saved) {
    saved("0", clovers), saved("1", spins), saved("2", lastSegment), saved("3", isFreeSpinUsed), saved("4", wonToday);
    saved("5", giftsTaken), saved("6", goodsBought), saved("7", isSuperSpinWaiting), saved("8", m_boosterEnd);
    saved("9", m_rounds), saved("10", boosterGems);
    saved("11", targetSegment);
}

void FortuneWheelState::RefreshNewDay() {
    isFreeSpinUsed = false;
    lastSegment = 0;
    wonToday.clear();
}

int64_t FortuneWheelState::SpinsBeforeRound() const {
    return int64_t(m_rounds) * ConfigStatics::FORTUNE_SPINS_PER_ROUND;
}

void FortuneWheelState::StartNextRounds(size_t giftRows, size_t goodsRows) {
    if (giftRows > 0 && giftsTaken.size() >= giftRows) {
        ++m_rounds;
        giftsTaken.clear();
    }
    if (goodsBought.size() >= goodsRows) goodsBought.clear();
}

int64_t FortuneWheelState::BoosterSecondsLeft() const {
    return std::max<int64_t>(m_boosterEnd - GameClock::Instance().NowInSeconds(), 0);
}

void FortuneWheelState::AddBooster() {
    ClearEndedBooster();
    m_boosterEnd = GameClock::Instance().NowInSeconds() + BoosterSecondsLeft() + ConfigStatics::GEM_BOOSTER_DURATION;
}

bool FortuneWheelState::ClearEndedBooster() {
    if (m_boosterEnd == 0 || IsBoosterActive()) return false;
    m_boosterEnd = boosterGems = 0;
    return true;
}

bool FortuneWheelState::CorrectBoosterEnd() {
    return ConsumedTime::CorrectEnd(m_boosterEnd, GameClock::Instance().NowInSeconds(), GameClock::DAY_SECONDS);
}

static void Give(const Grant& grant, int& stock) {
    stock += grant.item.quantity;
    grant.LogAndSave(Profile<DailyState>());
}

static const GrantHandler grants[] = {
    {ItemType::DAILY_FORTUNE_CO4LA, [](const Grant& grant) { Give(grant, Profile<DailyState>().fortune.clovers); }},
    {ItemType::SPINNED_COUNT, [](const Grant& grant) { Give(grant, Profile<DailyState>().fortune.spins); }},
    {ItemType::GEM_BOOSTER,
     [](const Grant& grant) {
         for (int i = 0; i < grant.item.quantity; ++i) Profile<DailyState>().fortune.AddBooster();
         grant.LogAndSave(Profile<DailyState>());
     }},
};
static const bool balance =
    Money::RegisterBalance(ItemType::DAILY_FORTUNE_CO4LA, [] { return float(Profile<DailyState>().fortune.clovers); });
