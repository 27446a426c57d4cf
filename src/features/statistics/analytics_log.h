#pragma once
#include "base/kest_analytics.h"
#include "engine/engine.h"

// Writes analytics events to a text file that the player can read. Nothing leaves the device, and nothing is written
// until the player has agreed in the settings.
class AnalyticsLog : public Component {
public:
    static bool IsAllowed();
    static void SetAllowed(bool isAllowed);  // false also deletes the files
    static std::string FilePath();

protected:
    void OnCreate() override;

private:
    static void Write(const std::string& line);
    void OnReported(const std::string& name, const KestAnalytics::Details& details);
    void OnPropertySet(const std::string& name, int64_t value);
};
