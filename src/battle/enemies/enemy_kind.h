#pragma once
#include "base_enemy.h"

class WavePlan;

// Facts about a type of enemy, read from its template.
namespace EnemyKind {

const BaseEnemy* Find(int id);  // null for an unknown id
inline bool HasType(int id, UnitType type) {
    const BaseEnemy* kind = Find(id);
    return kind && kind->IsType(type);
}

enum class Danger { NORMAL, FLYER, BOSS };
Danger NextDanger(const WavePlan& plan, int gate);  // the most dangerous kind in the gate's next wave
bool HasBoss(const WavePlan& plan);

}  // namespace EnemyKind
