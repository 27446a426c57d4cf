#pragma once
#include "features/worldmap/hub_hooks.h"
#include "live_event_data.h"

// Joins a live event to the world map: brings its record up to date, has a button and a badge there while it runs, and
// opens by itself once in each run. Several begin on different days: the newest is shown first, one a visit. A small
// event has a tab of EventHubScene instead of a button and a screen.
//     static const LiveEvent midwinter{{.type = EventType::NEW_CHRISTMAS, .scene = "MerryChristmasEventScene", ...}};
class LiveEvent {
public:
    struct About {
        EventType type;
        const char* scene;
        LiveEventData& (*data)();
        int (*count)();               // what waits for the player
        void (*refresh)() = nullptr;  // on every visit; none: the record follows the server's list
        const char* page = nullptr;   // of a small event: an EventPageUI, by its template
    };
    explicit LiveEvent(const About& about);
    static std::vector<const About*> SmallOnes();  // that run now

private:
    const HubHooks::Day m_visit;
    const HubHooks::Button m_button;
    const HubHooks::Badge m_badge;
};
