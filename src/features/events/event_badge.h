#pragma once
#include "base/types/event_type.h"
#include "screens/badge_ui.h"

// What waits in a live event. Each has a badge of its own, without joining the list of BadgeType.
constexpr BadgeType BadgeOf(EventType event) { return BadgeType(1000 + int(event)); }

class EventBadgeUI : public BadgeUI {
public:
    EventType event = EventType::NONE;
    FIELDS(BadgeUI, event)
    int Count() const override { return Badges::Count(BadgeOf(event)); }

protected:
    void OnCreate() override {
        type = BadgeOf(event);
        BadgeUI::OnCreate();
    }
};
