#pragma once
#include "design/units/base_unit_data.h"

class BaseTower;
enum class DifficultyType;

// A page of the codex: what it tells about one kind of enemy or one tower. Of a unit that is locked in the player's
// Guide, the words are a hint how to open it.
struct GuidePage {
    std::shared_ptr<const BaseUnitData> unit{};
    bool isLocked = true;
    bool hasHealth = true, canMove = true;  // which of its numbers mean something
    std::string picture{}, name{}, skill{}, description{};
    const BaseTower* tower = nullptr;  // its template
};

std::vector<GuidePage> EnemyPages(DifficultyType difficulty);  // of the numbers
std::vector<GuidePage> TowerPages();                           // line by line, those that can be built
