#pragma once

namespace TagConstants {
constexpr const char *ENEMY = "enemy", *TOWER = "tower", *BULLET = "bullet", *TOWER_POINT = "tower_point";
constexpr const char *HERO = "hero", *HERO_POINT = "hero_point", *MAP = "map", *SOLDIER = "soldier";
constexpr const char *DRAGON = "dragon", *ALLY = "ally", *PINEAL_EXPLODE = "pine_pod";
constexpr const char *FROZEN_FLOWER = "frozen_flower", *UNIT_BODY = "unit_body";
}  // namespace TagConstants
