#pragma once
#include "base/kest_analytics.h"
#include "engine/engine.h"

// What the game reports about how it is played, as lines of a file that the player can read. Nothing leaves the device,
// and nothing is written until he has said yes in the settings.
class AnalyticsLog : public Component {
public:
    static bool IsAllowed();
    static void SetAllowed(bool isAllowed);  // no: what has been written goes, too
    static std::string FilePath();

protected:
    void OnCreate() override;

private:
    static void Write(const std::string& line);
    void OnReported(const std::string& name, const KestAnalytics::Details& details);
    void OnPropertySet(const std::string& name, int64_t value);
};
