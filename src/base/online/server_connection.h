#pragma once
#include "engine/engine.h"

// Holds the road to the server for the whole run: asks for the time and for the events of the day, again as long as
// nobody answers, and brings replies to those who wait for them.
class ServerConnection : public Component {
public:
    // Tells the game's clock. False: no answer, or one that is no time; the country is "us" then.
    static void RequestTime(std::function<void(bool isSynced, const std::string& country)> callback = {});

protected:
    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    void Poll();
    bool m_isPolling = false;
    double m_nextPoll = 0, m_nextRetry = 0;  // the latter while he is silent
};
