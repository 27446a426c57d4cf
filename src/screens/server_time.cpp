#include "server_time.h"

#include "base/game_clock.h"
#include "base/online/server_connection.h"
#include "design/texts/phrases.h"
#include "player/days/daily.h"
#include "player/profile.h"
#include "popups.h"
#include "screen_stack.h"

// Midnight may have passed since anybody looked: what he does counts for the day on which he does it.
static void Begin(const std::function<void()>& action) {
    Profile<Daily>().RefreshData();
    action();
}

void WithServerTime(std::function<void()> action) {
    if (GameClock::Instance().IsSyncedTimeWithServer()) return Begin(action);
    constexpr float kLongest = 15;
    const auto waiting = std::make_shared<std::function<void()>>(std::move(action));
    const auto end = [waiting](bool isSynced) {
        const auto wanted = std::exchange(*waiting, nullptr);
        if (isSynced) Begin(wanted);
        else Popups::Tell(Phrases::GetText("social/connect_internet"));
    };
    ScreenStack::Instance().ShowLoading(0, kLongest, true, [end] { end(false); });
    ServerConnection::AskForTime([waiting, end](bool isSynced, const std::string&) {
        if (!*waiting) return;  // he has been told, and does something else by now
        ScreenStack::Instance().HideLoading();
        end(isSynced);
    });
}
