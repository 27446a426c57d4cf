#include "event_type.h"

#include "base/content_check.h"

#include <set>

static std::multiset<EventType>& KnownEvents() {
    static std::multiset<EventType> events;
    return events;
}
void AddKnownEvent(EventType event) { KnownEvents().insert(event); }

bool ReadText(EventType& event, std::string_view text, Engine::ReferenceResolver& reader) {
    int number = 0;
    if (!ReadText(number, text, reader)) return false;
    event = EventType(number);
    return KnownEvents().contains(event);
}

// Two events with the same number would run together and share a badge.
static const ContentCheck numbers("events", [](ContentCheck::Faults& faults) {
    for (const EventType event : KnownEvents())
        if (KnownEvents().count(event) > 1)
            faults.Add("src/features/events", "two events have the number " + WriteText(event));
});
