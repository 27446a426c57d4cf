#pragma once

// The collision layers. The engine's README lists which triggers detect which bodies.
namespace LayerConstants {
constexpr int DEFAULT = 0;
constexpr int ENEMY = 8, TOWER = 9, ALLY = 10;                   // bodies
constexpr int ENEMY_ONLY = 11, TOWER_ONLY = 12, ALLY_ONLY = 13;  // triggers
constexpr int ALLY_AND_ENEMY = 14, ALLY_AND_TOWER = 21;
}  // namespace LayerConstants
