#pragma once

// The layers of the scene's objects. Which bodies a trigger meets is told in the engine's README.
namespace LayerConstants {
constexpr int DEFAULT = 0;
constexpr int ENEMY = 8, TOWER = 9, ALLY = 10;                   // bodies
constexpr int ENEMY_ONLY = 11, TOWER_ONLY = 12, ALLY_ONLY = 13;  // triggers
constexpr int ALLY_AND_ENEMY = 14, ALLY_AND_TOWER = 21;
}  // namespace LayerConstants
