#pragma once
#include "design/units/base_unit_data.h"

class BaseTower;
enum class DifficultyType;

// A page of the codex about a kind of enemy or a tower. While the player has not unlocked the unit, the description
// tells how to unlock it.
struct GuidePage {
    std::shared_ptr<const BaseUnitData> unit{};
    bool isLocked = true;
    bool hasHealth = true, canMove = true;  // whether these stats apply to the unit
    std::string picture{}, name{}, skill{}, description{};
    const BaseTower* tower = nullptr;  // template of the tower; null for enemies
};

std::vector<GuidePage> EnemyPages(DifficultyType difficulty);  // with the stats for this difficulty
std::vector<GuidePage> TowerPages();                           // all towers that can be built, sorted by type
