#pragma once
#include "engine/engine.h"

#include <optional>
#include <vector>

class BaseEnemy;
class BaseHero;

std::vector<BaseEnemy*> LivingEnemies();

// Where a player would cast the hero's skill now: at the largest group within a short walk, or anywhere on the map if
// the skill reaches that far. Nothing while the skill is not ready or fewer than three enemies stand together.
std::optional<Vec2> FindSkillTarget(const BaseHero& hero);
