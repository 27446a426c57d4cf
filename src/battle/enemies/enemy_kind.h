#pragma once
#include "base_enemy.h"

class WavePlan;

// What an enemy's template says of all of its kind.
namespace EnemyKind {

const BaseEnemy* Find(int id);  // none when there is no such enemy
inline bool HasType(int id, UnitType type) {
    const BaseEnemy* kind = Find(id);
    return kind && kind->IsType(type);
}

enum class Danger { NORMAL, FLYER, BOSS };
Danger NextDanger(const WavePlan& plan, int gate);  // the worst that comes there
bool HasBoss(const WavePlan& plan);

}  // namespace EnemyKind
