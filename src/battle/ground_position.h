#pragma once
#include "engine/vec.h"

// The place of something that stands there. What is lower is nearer: of several it answers a tap.
inline Engine::Vec3 GroundPosition(Engine::Vec2 place) { return {place.x, place.y, place.y / 10}; }
