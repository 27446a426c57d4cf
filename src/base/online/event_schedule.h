#pragma once
#include "engine/engine.h"

#include <vector>

// An event of the year as the server announces it.
struct ScheduledEvent {
    std::string id;      // of this run of it: the next one begins afresh
    int type;            // which event it is
    std::string name;    // most have their text in the game
    std::string data;    // JSON, for those that need more; often empty
    int64_t start, end;  // seconds; it may begin tomorrow
};

// What is on today. Until the server has answered the list is empty; when he is silent later the last one holds on.
class EventSchedule {
public:
    static inline Event<> changed;  // a list has arrived that differs from the last one

    static const std::vector<ScheduledEvent>& All() { return s_events; }
    static const ScheduledEvent* Find(int type);         // none: not announced
    static const ScheduledEvent* FindRunning(int type);  // none: not now

    // Asks again. True when the list is in place.
    static void Fetch(std::function<void(bool isKnown)> callback = {});
    static bool Parse(const std::string& text);  // the server's list; false: it is none, the old one stays

private:
    static inline std::vector<ScheduledEvent> s_events;
    static inline bool s_isLoaded = false;
};
