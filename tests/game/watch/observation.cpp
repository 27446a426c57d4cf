#include "observation.h"

#include "battle/enemies/base_ranged_enemy.h"
#include "battle/heroes/base_hero.h"
#include "battle/towers/mage_dragon.h"
#include "battle/towers/soldiers/ranged_soldier.h"

const BaseUnit* OpponentOf(const BaseUnit& unit) {
    if (unit.target) return unit.target;
    const auto* enemy = unit.As<BaseRangedEnemy>();
    const auto* soldier = unit.As<RangedSoldier>();
    return enemy ? enemy->rangedTarget.Get() : soldier ? soldier->rangedTarget.Get() : nullptr;
}

Vec2 PostOf(const BaseUnit& unit) {
    if (const auto* soldier = unit.As<Soldier>()) return soldier->soldierRallyModule.post;
    if (const auto* hero = unit.As<BaseHero>()) return hero->movementModule->rallyPoint;
    if (const auto* dragon = unit.As<MageDragon>()) return dragon->RallyPoint();
    return unit.Position();
}
