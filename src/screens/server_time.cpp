#include "server_time.h"

#include "base/game_clock.h"
#include "base/online/server_connection.h"
#include "design/texts/phrases.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "popups.h"
#include "server_wait_overlay.h"

// Midnight may have passed since the last update, and the action must count for the current day.
static void RunForToday(const std::function<void()>& action) {
    Profile<DailyState>().RefreshData();
    action();
}

void RunWithServerTime(std::function<void()> action) {
    if (GameClock::Instance().IsSynced()) return RunForToday(action);
    constexpr float kDimming = 0.5f, kTimeout = 15;
    const auto hideOverlay = ServerWaitOverlay::Show(kDimming, kTimeout);
    ServerConnection::RequestTime([action = std::move(action), hideOverlay](bool isSynced, const std::string&) {
        if (!hideOverlay()) return;  // timed out: the player has seen a message and moved on
        if (isSynced) RunForToday(action);
        else Popups::Notify(Phrases::GetText("social/connect_internet"));
    });
}
