#pragma once
#include "engine/vec.h"

// The scene position of an object that stands on the ground. Its depth grows up the map, so that of several objects the
// lowest on the screen answers a tap.
inline Engine::Vec3 GroundPosition(Engine::Vec2 place) { return {place.x, place.y, place.y / 10}; }
