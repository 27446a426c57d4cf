#include "server_time.h"

#include "base/game_clock.h"
#include "base/online/server_connection.h"
#include "design/texts/phrases.h"
#include "popups.h"
#include "screen_stack.h"

void WithServerTime(std::function<void()> action) {
    if (GameClock::Instance().IsSyncedTimeWithServer()) return action();
    constexpr float kLongest = 15;
    ScreenStack::Instance().ShowLoading(0, kLongest);
    ServerConnection::AskForTime([action = std::move(action)](bool isSynced, const std::string&) {
        ScreenStack::Instance().HideLoading();
        if (isSynced) action();
        else Popups::Tell(Phrases::GetText("social/connect_internet"));
    });
}
