#pragma once
#include "engine/engine.h"

#include <vector>

// A seasonal event, as the server announces it.
struct ScheduledEvent {
    std::string id;      // differs each time the event takes place
    int type;            // an EventType
    std::string name;    // most events use the game's own texts instead
    std::string data;    // JSON for events that need more settings; often empty
    int64_t start, end;  // seconds since 1970; the start may be in the future
};

// The current and upcoming events. The list is empty until the server has answered. While the server is offline, the
// last list stays valid.
class EventSchedule {
public:
    static inline Event<> changed;  // the server has sent a different list

    static bool IsLoaded() { return s_isLoaded; }  // whether the server has answered
    static const std::vector<ScheduledEvent>& All() { return s_events; }
    static const ScheduledEvent* Find(int type);         // null if not announced
    static const ScheduledEvent* FindRunning(int type);  // null if not running now

    // Asks the server for the list. The callback gets true if a list was loaded now or earlier.
    static void Fetch(std::function<void(bool isKnown)> callback = {});
    static bool ReplaceWith(const std::string& list);  // JSON; if invalid, returns false and keeps the old list
    static void Reset() { s_events.clear(), s_isLoaded = false; }  // as at the program's start, for tests

private:
    static inline std::vector<ScheduledEvent> s_events;
    static inline bool s_isLoaded = false;
};
