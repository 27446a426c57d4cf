#include "event_badge.h"

REGISTER_COMPONENT(EventBadgeUI)

EventBadge::EventBadge(EventType event, std::function<int()> count) : HubHooks::Badge(TypeOf(event), std::move(count)) {
    AddKnownEvent(event);
}
