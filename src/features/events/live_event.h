#pragma once
#include "event_badge.h"
#include "live_event_data.h"

// Joins a live event to the world map: brings its record up to date, has a button and a badge there while it runs, and
// opens by itself once in each run. Several begin on different days: the newest is shown first, one a day. A small
// event has a tab of EventHubScene instead of a button and a screen.
//     static const LiveEvent midwinter{{.type = MidwinterData::TYPE, .scene = "MerryChristmasEventScene", ...}};
class LiveEvent {
public:
    struct Config {
        EventType type;
        const char* scene;
        LiveEventData& (*data)();
        int (*countUnclaimed)();          // what waits for the player
        void (*refresh)() = nullptr;      // on every visit; none: the record follows the server's list
        const char* page = nullptr;       // of a small event: an EventPageUI, by its template
        const char* enemyLook = nullptr;  // that enemies wear meanwhile, from content/figures/looks
    };
    explicit LiveEvent(const Config& config);
    static std::vector<const Config*> OpenHubEvents();  // that run now, in the order of their tabs
    // The ways to an event from elsewhere in the game. Nobody is led where the map would not yet let him.
    static bool Exists(EventType type);
    static bool CanOpen(EventType type);
    static void Open(EventType type);  // above the screen in front
    static std::string TitleOf(EventType type);
    // The record of an event of a certain shape, for the screen that all of that shape share.
    template<class T>
    static T& DataOf(EventType type) {
        return dynamic_cast<T&>(GetData(type));
    }

private:
    const HubHooks::PeriodicRefresh m_dayRefresh;
    const HubHooks::Button m_button;
    const EventBadge m_badge;
    static LiveEventData& GetData(EventType type) { return ConfigOf(type).data(); }
    static const Config& ConfigOf(EventType type);
};
