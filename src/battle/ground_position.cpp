#include "ground_position.h"

#include "battle.h"
#include "map_controller.h"

Vec3 GroundBeside(Vec2 unit, Vec2 offset) {
    const MapController* map = Battle::Current().map;
    const Vec2 place = unit + offset;
    return GroundPosition(map ? map->NearestWalkable(place, unit, offset.Length()) : place);
}
