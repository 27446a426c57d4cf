#pragma once
#include "base/kest_analytics.h"
#include "engine/engine.h"

// Writes analytics events to a text file that the player can read, once the player has agreed in the settings. Test
// builds also log them.
class AnalyticsLog : public Component {
public:
    static bool IsAllowed();
    static bool MaySend();                   // whether the player has also agreed to tell a common server
    static void SetAllowed(bool isAllowed);  // false also deletes the files
    static inline Event<> Forbidden;         // the player has withdrawn the consent: handlers must forget all events
    static std::string FilePath();

protected:
    void OnCreate() override;

private:
    static void Write(const std::string& line);
    void OnReported(const std::string& name, const KestAnalytics::Details& details);
    void OnPropertySet(const std::string& name, int64_t value);
};
