#pragma once
#include "engine/engine.h"

// Keeps the connection to the server during the whole run. Fetches the time and the events, retries while the server is
// offline, and runs the callbacks of all requests.
class ServerConnection : public Component {
public:
    // Sets the game's clock. The callback gets false and the country "us" if the server sends no valid time.
    static void RequestTime(std::function<void(bool isSynced, const std::string& country)> callback = {});
    // While the server is offline, asks it again at once. Call this when the player may need the server.
    static void RetryNow() { s_isNeeded = true; }

protected:
    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    void Poll();
    void FinishPoll(bool isComplete);
    void OnWake();
    void OnPause(bool isPaused);
    void OnForbidden();
    static inline bool s_isNeeded = false;
    bool m_isPolling = false;
    double m_earliestPoll = 0, m_nextPoll = 0;
    double m_nextRetry = 0, m_retryDelay = 0;  // while the server is offline
};
