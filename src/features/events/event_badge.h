#pragma once
#include "event_type.h"
#include "features/worldmap/hub_hooks.h"
#include "screens/badge_ui.h"

// The badge of a live event. Its type is computed from the event's number, so BadgeType needs no entry for it.
class EventBadge : public HubHooks::Badge {
public:
    EventBadge(EventType event, std::function<int()> count);
    static constexpr BadgeType TypeOf(EventType event) { return BadgeType(1000 + int(event)); }
};

class EventBadgeUI : public BadgeUI {
public:
    EventType event = EventType::NONE;
    FIELDS(BadgeUI, event)
    int Count() const override { return Badges::Count(EventBadge::TypeOf(event)); }

protected:
    void OnCreate() override {
        type = EventBadge::TypeOf(event);
        BadgeUI::OnCreate();
    }
};
