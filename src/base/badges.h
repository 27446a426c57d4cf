#pragma once
#include "badge_type.h"
#include "engine/event.h"

// Counts the notifications of each kind. The menus show them as red dots.
class Badges {
public:
    static inline Engine::Event<BadgeType, int> Changed;
    static void Set(BadgeType type, int count);
    static int Count(BadgeType type);
};
