#pragma once
#include "badge_type.h"
#include "engine/event.h"

// How many things of each kind wait for the player: the red dots of the menus.
class Badges {
public:
    static inline Engine::Event<BadgeType, int> Changed;
    static void Set(BadgeType type, int count);
    static int Count(BadgeType type);
};
