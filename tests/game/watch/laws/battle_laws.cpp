#include "../law.h"
#include "battle/battle.h"

LAW(const Battle& battle, "counts fewer enemies than there are", 0.3f) {
    const auto living = std::ranges::count_if(now.enemies, [](const BaseEnemy* one) { return one->CanBeTargeted(); });
    return !battle.IsDecided() && battle.activeEnemyCount < int(living);
}
