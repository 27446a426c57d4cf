#pragma once
#include "engine/engine.h"

#include <vector>

// A seasonal event, as the server announces it.
struct ScheduledEvent {
    std::string id;      // differs each time the event takes place
    int type;            // the kind of event
    std::string name;    // most events use the game's own texts instead
    std::string data;    // JSON for events that need more settings; often empty
    int64_t start, end;  // seconds since 1970; the start may be in the future
};

// The current events. The list is empty until the server has answered, and stays as it is while the server is offline.
class EventSchedule {
public:
    static inline Event<> changed;  // the server has sent a different list

    static const std::vector<ScheduledEvent>& All() { return s_events; }
    static const ScheduledEvent* Find(int type);         // null if not announced
    static const ScheduledEvent* FindRunning(int type);  // null if not running now

    // Asks the server for the list. The callback gets true if any list has been loaded.
    static void Fetch(std::function<void(bool isKnown)> callback = {});
    static bool Parse(const std::string& text);  // if invalid, returns false and keeps the old list

private:
    static inline std::vector<ScheduledEvent> s_events;
    static inline bool s_isLoaded = false;
};
