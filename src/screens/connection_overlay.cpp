#include "connection_overlay.h"

#include "base/game_clock.h"
#include "base/online/backup_client.h"
#include "base/online/server_connection.h"
#include "design/texts/phrases.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "popups.h"
#include "server_time.h"
#include "server_wait_overlay.h"

REGISTER_COMPONENT(ConnectionOverlay)
REGISTER_COMPONENT(ConnectButtonUI)

void ConnectionOverlay::WaitForServer(Callback callback) {
    const bool isOnline = BackupClient::Instance().IsOnline();
    if (overlay) overlay->SetActive(!isOnline);
    if (isOnline) {
        m_callback = nullptr;
        if (callback) callback(true);
        return;
    }
    const bool isWaiting = bool(std::exchange(m_callback, std::move(callback)));
    if (!isWaiting) Start(AwaitingServer());
}

void ConnectionOverlay::OnDisable() { m_callback = nullptr; }

Routine ConnectionOverlay::AwaitingServer() {
    constexpr float kPollInterval = 0.2f;
    for (bool isOnline = false; !isOnline;) {
        isOnline = BackupClient::Instance().IsOnline();
        co_await RealSeconds(kPollInterval);
    }
    if (overlay) overlay->SetActive(false);
    const bool isSynced = GameClock::Instance().IsSynced();
    if (isSynced) Profile<DailyState>().RefreshData();
    if (const Callback callback = std::exchange(m_callback, nullptr)) callback(isSynced);
}

void ConnectButtonUI::OnClickConnectBtn() {
    if (m_callback) return RunWithServerTime(WhileAlive(this, [this] { m_callback(true); }));
    ServerConnection::RequestTime(ServerWaitOverlay::ShowUntil([](bool isSynced, const std::string&) {
        if (!isSynced) Popups::Notify(Phrases::GetText("social/connect_internet"));
    }));
}
