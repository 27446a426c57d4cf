#pragma once
#include "engine/event.h"

#include <map>
#include <string>

// What the game reports about how it is played. It sends nothing itself: whoever does listens here.
class KestAnalytics {
public:
    using Details = std::map<std::string, std::string>;
    static inline Engine::Event<const std::string&, const Details&> Reported;
    static inline Engine::Event<const std::string&, int64_t> PropertySet;  // of the player

    static void LogEvent(const std::string& name, const Details& details = {}) { Reported.RaiseGuarded(name, details); }
    static void SetProperty(const std::string& name, int64_t value) { PropertySet.RaiseGuarded(name, value); }

    static void BackupData() { LogEvent("backup_data"); }
    static void RestoreData() { LogEvent("restore_data"); }
    static void LogVipProperty(int level) { SetProperty("vip", level); }
    static void CrystalMineUpLevel(int level, const std::string& name) {
        LogEvent("level_up", {{"level", std::to_string(level)}, {"character", name}});
    }
    static void LogCustomNotEnoughSource(const std::string& source, int sourceId) {
        LogEvent("not_enough", {{"name", source}, {"source_id", std::to_string(sourceId)}});
    }
};
