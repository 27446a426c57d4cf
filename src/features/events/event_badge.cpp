#include "event_badge.h"

#include "base/content_check.h"

#include <set>

REGISTER_COMPONENT(EventBadgeUI)

static std::multiset<EventType>& RegisteredEvents() {
    static std::multiset<EventType> known;
    return known;
}

EventBadge::EventBadge(EventType event, std::function<int()> count) : HubHooks::Badge(TypeOf(event), std::move(count)) {
    RegisteredEvents().insert(event);
}

bool ReadText(EventType& event, std::string_view text, Engine::ReferenceResolver& reader) {
    int number = 0;
    if (!ReadText(number, text, reader)) return false;
    event = EventType(number);
    return RegisteredEvents().contains(event);
}

// Two events with the same number would run together and share a badge.
static const ContentCheck numbers("events", [](ContentCheck::Faults& faults) {
    for (const EventType event : RegisteredEvents())
        if (RegisteredEvents().count(event) > 1)
            faults.Add("src/features/events", "two events have the number " + WriteText(event));
});
