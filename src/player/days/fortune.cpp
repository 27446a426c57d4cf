#include "fortune.h"

#include "base/game_clock.h"
#include "base/lived_time.h"
#include "daily.h"
#include "design/config_statics.h"
#include "player/grant_table.h"
#include "player/money.h"
#include "player/profile.h"

void Fortune::DescribeSaved(SavedFields& saved) {
    saved("0", clovers), saved("1", spins), saved("2", lastField), saved("3", isFreeSpinUsed), saved("4", wonToday);
    saved("5", giftsTaken), saved("6", waresBought), saved("7", isSuperSpinWaiting), saved("8", m_boosterEnd);
    saved("9", m_rounds), saved("10", boosterGems);
    saved("11", turningTo);
}

int64_t Fortune::SpinsBeforeRound() const { return int64_t(m_rounds) * ConfigStatics::FORTUNE_SPINS_OF_A_ROUND; }

void Fortune::BeginRounds(size_t gifts, size_t wares) {
    if (gifts > 0 && giftsTaken.size() >= gifts) ++m_rounds, giftsTaken.clear();
    if (waresBought.size() >= wares) waresBought.clear();
}

int64_t Fortune::BoosterSecondsLeft() const {
    return std::max<int64_t>(m_boosterEnd - GameClock::Instance().NowInSeconds(), 0);
}

void Fortune::AddBooster() {
    ClearEndedBooster();
    m_boosterEnd = GameClock::Instance().NowInSeconds() + BoosterSecondsLeft() + ConfigStatics::TIME_GEM_BOOSTER;
}

bool Fortune::ClearEndedBooster() {
    if (m_boosterEnd == 0 || IsBoosterActive()) return false;
    m_boosterEnd = 0, boosterGems = 0;
    return true;
}

bool Fortune::BringBackBooster() {
    return LivedTime::BringBack(m_boosterEnd, GameClock::Instance().NowInSeconds(), GameClock::DAY_SECONDS);
}

static void Give(const Grant& grant, int& stock) {
    stock += grant.item.quantity;
    grant.Log(), grant.Save(Profile<Daily>());
}

static const GrantTable grants[] = {
    {ItemType::DAILY_FORTUNE_CO4LA, [](const Grant& grant) { Give(grant, Profile<Daily>().fortune.clovers); }},
    {ItemType::SPINNED_COUNT, [](const Grant& grant) { Give(grant, Profile<Daily>().fortune.spins); }},
    {ItemType::GEM_BOOSTER,
     [](const Grant& grant) {
         for (int i = 0; i < grant.item.quantity; ++i) Profile<Daily>().fortune.AddBooster();
         grant.Log(), grant.Save(Profile<Daily>());
     }},
};
static const bool balance =
    Money::RegisterBalance(ItemType::DAILY_FORTUNE_CO4LA, [] { return float(Profile<Daily>().fortune.clovers); });
