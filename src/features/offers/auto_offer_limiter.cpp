#include "auto_offer_limiter.h"

#include "base/game_clock.h"
#include "base/local_storage.h"
#include "engine/world.h"
#include "features/worldmap/hub_hooks.h"

// Adds the time since the last call, but only up to a limit, because the device may have slept.
static void CountPlayTime() {
    constexpr int kMaxCountedSeconds = 900;
    static double counted = 0;
    const double now = World::Get().clock.realNow;
    if (now < counted) counted = 0;
    const int played = int(now - counted);
    counted += played;  // keeps the fraction of a second for the next call
    LocalStorage::Get().SetInt(
        AutoOfferLimiter::kPlayTimeKey,
        LocalStorage::Get().GetInt(AutoOfferLimiter::kPlayTimeKey) + std::min(played, kMaxCountedSeconds));
}
static const HubHooks::PeriodicRefresh playTime(1, CountPlayTime);

bool AutoOfferLimiter::TryTakeTurn(const std::string& longOffer) {
    constexpr int kMinPlaySeconds = 1800, kDaysBetweenTurns = 7;
    constexpr const char* kLastOfferKey = "unasked_offer";
    LocalStorage& settings = LocalStorage::Get();
    const std::string ownKey = kLastOfferKey + ("/" + longOffer);
    const int today = int(GameClock::Instance().NowInDays());
    const auto daysSince = [&](const std::string& key) { return std::abs(today - settings.GetInt(key)); };
    if (settings.GetInt(kPlayTimeKey) < kMinPlaySeconds || daysSince(kLastOfferKey) == 0) return false;
    if (!longOffer.empty() && daysSince(ownKey) < kDaysBetweenTurns) return false;
    settings.SetInt(kLastOfferKey, today);
    if (!longOffer.empty()) settings.SetInt(ownKey, today);
    return true;
}
