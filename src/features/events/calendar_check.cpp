#include "base/content_check.h"
#include "live_event_data.h"
#include "picture/raster.h"
#include "player/sections.h"

#include <nlohmann/json.hpp>

#include <set>

// Reports calendar lines without an event of this game, and events without a line, which could never open.
static const ContentCheck calendar("calendar", [](ContentCheck::Faults& faults) {
    std::set<int> events, announced;
    for (const auto& section : MakeSections())
        if (const auto* event = dynamic_cast<const LiveEventData*>(section.get())) events.insert(int(event->Type()));

    const std::string file = Ui::Get().painter.folder + "/server.json";
    const auto settings = nlohmann::json::parse(ReadFile(file), nullptr, false);
    if (settings.is_discarded()) return;  // another check reports that
    for (const auto& row : settings.at("calendar")) {
        const std::vector<int> types = row.at("types");
        const std::string name = row.at("name");
        announced.insert(types.begin(), types.end());
        if (std::ranges::none_of(types, [&](int type) { return events.contains(type); }))
            faults.Add(ContentCheck::FindLocation(file, '"' + name + '"'), "the game has no event " + name);
    }
    for (const int type : events)
        if (!announced.contains(type))
            faults.Add(ContentCheck::FindLocation(file, "\"calendar\""),
                       "event " + std::to_string(type) +
                           " is never announced: add it to calendar.json, from which make.py writes this file");
});
