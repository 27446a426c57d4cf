#pragma once
#include "base/types/game_mode.h"
#include "engine/event.h"
#include "engine/log.h"

#include <cstdlib>
#include <map>
#include <string>
#include <variant>

// Usage statistics. Raises EventLogged and PropertySet, whose handlers may send the data to a server.
class KestAnalytics {
public:
    using Value = std::variant<std::string, int64_t>;
    using Details = std::map<std::string, Value>;
    static inline Engine::Event<const std::string&, const Details&> EventLogged;
    static inline Engine::Event<const std::string&, int64_t> PropertySet;  // of the player

    static std::string ToText(const Value& value) {
        const auto* number = std::get_if<int64_t>(&value);
        return number ? std::to_string(*number) : std::get<std::string>(value);
    }

    static void LogEvent(const std::string& name, const Details& details = {}) {
        EventLogged.RaiseGuarded(name, details);
    }
    static void SetProperty(const std::string& name, int64_t value) {
        PropertySet.RaiseGuarded(ToLowerCase(name), value);
    }

    // Items that the player received, or spent if the quantity is negative. `source` is the responsible feature.
    static void LogResource(const std::string& category, const std::string& branch, const std::string& itemId,
                            int quantity, const std::string& source, const std::string& sourceId, bool isPurchase) {
        if (source.empty()) Engine::LogError("[Analytics] Source null");
        if (quantity == 0 && !isPurchase) return;
        LogEvent(isPurchase     ? "buy_resource"
                 : quantity > 0 ? "earn_virtual_currency"
                                : "spend_virtual_currency",
                 {{"item_category", category},
                  {"item_brand", branch},
                  {"item_id", itemId},
                  {"value", std::abs(quantity)},
                  {"source", ToLowerCase(source)},
                  {"source_id", ToLowerCase(sourceId)}});
    }
    // Combines map and difficulty in one number: 1070 is the eighth map on nightmare.
    static int StageId(int mapId, DifficultyType difficulty) { return int(difficulty) * 1000 + mapId * 10; }
    static void LogStageStart(int mapId, DifficultyType difficulty) {
        LogEvent("level_start", {{"level_name", StageId(mapId, difficulty)}});
    }
    // `stars` does not include those of easier difficulties.
    static void LogStageEnd(int mapId, DifficultyType difficulty, bool isVictory, int stars) {
        LogEvent("level_end", {{"level_name", StageId(mapId, difficulty)},
                               {"success", isVictory ? "True" : "False"},
                               {"star", std::to_string(stars)}});
    }
    static void LogStageUnlock(int mapId, DifficultyType difficulty, int stars) {  // on the first victory on a map
        LogEvent("unlock_stage", {{"id", StageId(mapId, difficulty)}, {"star", std::to_string(stars)}});
    }
    static void LogHeroLevelUp(int level, const std::string& character) {
        LogEvent("level_up", {{"level", level}, {"character", character}});
    }

    static void LogButtonClick(const std::string& category, const std::string& name, int id = 0) {
        LogEvent("button_click", {{"category", category}, {"name", name}, {"id", id}});
    }
    static void LogBackup() { LogEvent("backup_data"); }
    static void LogRestore() { LogEvent("restore_data"); }
    static void LogVipProperty(int level) { SetProperty("vip", level); }
    static void LogMineLevelUp(int level, const std::string& name) { LogHeroLevelUp(level, name); }
    static void LogNotEnough(const std::string& source, int sourceId) {
        LogEvent("not_enough", {{"name", source}, {"source_id", sourceId}});
    }
    static void LogViewItem(const std::string& product, const std::string& name, const std::string& category) {
        LogEvent("view_item", {{"item_id", product}, {"item_name", name}, {"item_category", category}});
    }

private:
    static std::string ToLowerCase(std::string text) {
        for (char& letter : text)
            if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
        return text;
    }
};
