#include "server_time.h"

#include "base/game_clock.h"
#include "base/online/server_connection.h"
#include "design/texts/phrases.h"
#include "player/days/daily.h"
#include "player/profile.h"
#include "popups.h"
#include "server_veil.h"

// Midnight may have passed since anybody looked: what he does counts for the day on which he does it.
static void Begin(const std::function<void()>& action) {
    Profile<Daily>().RefreshData();
    action();
}

void WithServerTime(std::function<void()> action) {
    if (GameClock::Instance().IsSyncedTimeWithServer()) return Begin(action);
    constexpr float kLongest = 15;
    ServerConnection::AskForTime(
        [action = std::move(action), lift = ServerVeil::Draw(0, kLongest)](bool isSynced, const std::string&) {
            if (!lift()) return;  // he has read so, and does something else by now
            if (isSynced) Begin(action);
            else Popups::Tell(Phrases::GetText("social/connect_internet"));
        });
}
