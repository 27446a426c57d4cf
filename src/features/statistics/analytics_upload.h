#pragma once
#include "base/kest_analytics.h"
#include "engine/engine.h"

#include <stop_token>

struct BattleResult;

// Sends analytics events to a common server, for its owner, if the player has agreed to that. Up to a limit, events
// wait in LocalStorage. They are sent in batches, one at a time. Failures only lead to longer pauses: the player never
// notices. The embedded server gets no events.
class AnalyticsUpload : public Component {
protected:
    void OnCreate() override;

private:
    void OnLogged(const std::string& name, const KestAnalytics::Details& details);
    void OnPropertySet(const std::string& name, int64_t value) { OnLogged("property", {{name, value}}); }
    void OnForbidden();
    void OnPause(bool) { Store(); }
    void OnBattleOver(const BattleResult&);
    Routine Working();
    void Store();
    void Send();
    void HandleReply(int status);

    std::string m_key;      // prefix of the keys in LocalStorage; contains the server's host
    std::string m_waiting;  // events as JSON, one a line
    // The events that are sent next. They must not change before the server has answered, since it recognises a
    // repeated batch by its hash.
    std::string m_batch;
    bool m_isStored = true;
    std::stop_source m_sending{std::nostopstate};  // of the request that waits for its reply
    double m_nextSend = 0, m_pause = 0;
};
