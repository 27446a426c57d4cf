#pragma once
#include "engine/vec.h"

// The scene position of an object that stands on the ground. The depth (z) grows towards the top of the map, so that a
// tap on overlapping objects goes to the lowest one on the screen.
inline Engine::Vec3 GroundPosition(Engine::Vec2 place) { return {place.x, place.y, place.y / 10}; }
