#include "poison_rock_throw.h"

#include "battle/statuses/afflict.h"

REGISTER_COMPONENT(PoisonRockThrow)

void PoisonRockThrow::Strike(BaseUnit& unit) {
    Hurt(unit, {DamageTo(unit), DamageType::PHYSICS, AttackType::AOE});
    if (!unit.isDead) Afflict::Poison(unit, poisonDamagePerSec, poisonTime, shooter);
    else if (!unit.IsType(UnitType::BOSS)) ExplodeBody(unit);
}
