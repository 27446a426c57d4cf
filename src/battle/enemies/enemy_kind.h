#pragma once
#include "base_enemy.h"

class WavePlan;

// Looks up what an enemy's template says about all enemies of its kind.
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
