#pragma once
#include "event_badge.h"
#include "live_event_data.h"

// Registers a live event with the world map: updates its data, shows a button and a badge while it runs, and opens its
// screen once in each run. If there are several new events, the newest opens first, one a day. A small event has a tab
// on EventHubScene instead of a button and a screen.
//     static const LiveEvent midwinter{{.type = MidwinterData::TYPE, .scene = "MerryChristmasEventScene", ...}};
class LiveEvent {
public:
    struct Config {
        EventType type;
        const char* scene;
        LiveEventData& (*data)();
        int (*countUnclaimed)();          // for the badge
        void (*refresh)() = nullptr;      // called by HubHooks::PeriodicRefresh; null: calls UpdateRun
        const char* page = nullptr;       // of a small event: the template of its EventPageUI
        const char* enemyLook = nullptr;  // headwear of all enemies while the event runs, from content/figures/looks
    };
    explicit LiveEvent(const Config& config);
    static std::vector<const Config*> OpenHubEvents();  // small events that run now, in the order of their tabs
    static bool IsUnlocked(EventType type);             // the player has won the map that unlocks the event's button
    // For links to an event from other screens. CanOpen: the event runs and is unlocked.
    static bool Exists(EventType type);
    static bool CanOpen(EventType type);
    static void Open(EventType type);  // on top of the current screen
    static std::string TitleOf(EventType type);
    // The event's data as a T, for screens that several events share.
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
