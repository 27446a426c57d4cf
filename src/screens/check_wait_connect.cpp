#include "check_wait_connect.h"

#include "base/game_clock.h"
#include "base/online/backup_client.h"
#include "player/base_user.h"
#include "player/days/daily.h"
#include "server_time.h"

REGISTER_COMPONENT(CheckWaitConnect)
REGISTER_COMPONENT(RequireConnectUI)

void CheckWaitConnect::CheckConnect(Callback callback) {
    const bool isOnline = BackupClient::Instance().IsOnline();
    if (overlay) overlay->SetActive(!isOnline);
    if (isOnline) {
        m_callback = nullptr;
        if (callback) callback(true);
        return;
    }
    const bool isWaiting = bool(std::exchange(m_callback, std::move(callback)));
    if (!isWaiting) Start(IEUpdateConnectInternet());
}

void CheckWaitConnect::OnDisable() { m_callback = nullptr; }

Routine CheckWaitConnect::IEUpdateConnectInternet() {
    constexpr float kBetween = 0.2f;
    for (bool isSeen = false; !isSeen;) {
        isSeen = BackupClient::Instance().IsOnline();
        co_await RealSeconds(kBetween);
    }
    if (overlay) overlay->SetActive(false);
    const bool isSynced = GameClock::Instance().IsSyncedTimeWithServer();
    if (isSynced) Profile<Daily>().RefreshData();
    if (const Callback callback = std::exchange(m_callback, nullptr)) callback(isSynced);
}

void RequireConnectUI::OnClickConnectBtn() {
    WithServerTime(WhileAlive(this, [this] {
        if (m_callback) m_callback(true);
    }));
}
