#include "global_function.h"

#include "base/online/backup_client.h"
#include "base/online/server_connection.h"
#include "base/time_manager.h"
#include "design/texts/localize_utils.h"
#include "pop_up_utils.h"
#include "ss_scene_manager.h"

#include <algorithm>
#include <charconv>

bool GlobalFunction::IsConnect(bool showNotify) {
    const bool isOnline = BackupClient::Instance().IsOnline();
    if (!isOnline && showNotify) PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("social/connect_internet"));
    return isOnline;
}

void GlobalFunction::ExecuteIfSyncedTime(std::function<void()> action) {
    if (TimeManager::Instance().IsSyncedTimeWithServer()) return action();
    constexpr float kLongest = 15;
    SSSceneManager::Instance().ShowLoading(0, kLongest);
    ServerConnection::AskForTime([action = std::move(action)](bool isSynced, const std::string&) {
        SSSceneManager::Instance().HideLoading();
        if (isSynced) action();
        else PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("social/connect_internet"));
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
