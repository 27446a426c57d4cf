#pragma once
#include "engine/vec.h"

// Where something that stands there is drawn: what is lower is nearer.
inline Engine::Vec3 OnGround(Engine::Vec2 place) { return {place.x, place.y, place.y / 10}; }
