#include "ground_position.h"

#include "battle.h"
#include "map_controller.h"

Vec3 GroundBeside(Vec2 unit, Vec2 offset) {
    const MapController* map = Battle::Current().map;
    const Vec2 place = unit + offset;
    if (!map) return GroundPosition(place);
    const Vec2 nearest = map->NearestWalkable(place, unit, offset.Length());
    return GroundPosition(map->IsWalkable(nearest) ? nearest : map->NearestWalkable(place, unit));
}
