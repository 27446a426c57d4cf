#pragma once
#include "base_enemy.h"

// What an enemy's template says of all of its kind.
namespace EnemyKind {

const BaseEnemy* Of(int id);  // none when there is no such enemy
inline bool Is(int id, UnitType type) {
    const BaseEnemy* kind = Of(id);
    return kind && kind->IsType(type);
}

}  // namespace EnemyKind
