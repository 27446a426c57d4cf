#pragma once
#include "engine/vec.h"

// The scene position of an object that stands on the ground. The depth (z) grows towards the top of the map, so that a
// tap on overlapping objects goes to the lowest one on the screen.
inline Engine::Vec3 GroundPosition(Engine::Vec2 place) { return {place.x, place.y, place.y / 10}; }

// The position at this offset from a unit. If nobody can stand there, returns the nearest walkable position that is no
// farther from the unit, so not the other bank of a river. Beside a flyer there may be none, then the nearest of all.
Engine::Vec3 GroundBeside(Engine::Vec2 unit, Engine::Vec2 offset);
