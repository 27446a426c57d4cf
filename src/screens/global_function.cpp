#include "global_function.h"

#include "base/game_clock.h"
#include "base/online/backup_client.h"
#include "base/online/server_connection.h"
#include "design/texts/phrases.h"
#include "popups.h"
#include "screen_stack.h"

#include <algorithm>
#include <charconv>

bool GlobalFunction::IsConnect(bool showNotify) {
    const bool isOnline = BackupClient::Instance().IsOnline();
    if (!isOnline && showNotify) Popups::ShowNotifyPopup(Phrases::GetText("social/connect_internet"));
    return isOnline;
}

void GlobalFunction::ExecuteIfSyncedTime(std::function<void()> action) {
    if (GameClock::Instance().IsSyncedTimeWithServer()) return action();
    constexpr float kLongest = 15;
    ScreenStack::Instance().ShowLoading(0, kLongest);
    ServerConnection::AskForTime([action = std::move(action)](bool isSynced, const std::string&) {
        ScreenStack::Instance().HideLoading();
        if (isSynced) action();
        else Popups::ShowNotifyPopup(Phrases::GetText("social/connect_internet"));
    });
}

static std::string Plain(float value) {
    char text[32];
    return std::string(text, std::to_chars(text, text + sizeof text, value).ptr);
}

std::string GlobalFunction::GetDetailsFrom(const std::vector<float>& values, int level) {
    if (values.empty()) return "";
    if (std::ranges::all_of(values, [&](float value) { return value == values[0]; })) return Plain(values[0]);
    std::string text;
    for (size_t i = 0; i < values.size(); ++i) {
        const bool isReached = int(i) + 1 == level;
        text += (i ? "/" : "") + (isReached ? "<color=red>" + Plain(values[i]) + "</color>" : Plain(values[i]));
    }
    return text;
}
