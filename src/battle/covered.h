#pragma once
#include "battle.h"
#include "lane_maker.h"
#include "map_controller.h"
#include "picture/map_layout.h"

// On a stretch of road under a roof or a hill, where the player sees nobody?
inline bool IsCovered(Vec2 place) {
    constexpr float kHalfWidth = 0.6f;
    const MapController* map = Battle::Now().map;
    if (!map) return false;
    for (const MapLayout::Places& road : map->Layout().tunnels)
        for (size_t i = 1; i < road.size(); ++i)
            if (LaneMaker::Away(place, road[i - 1], road[i]) < kHalfWidth) return true;
    return false;
}
