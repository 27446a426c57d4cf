#pragma once
#include "base/types/combat.h"

class BaseUnit;

// One blow, from the swing to its last consequence. Whoever strikes says how hard, how and who he is; whoever is struck
// enters himself:
//
//     enemy->ReceiveAttack({damage, DamageType::MAGIC, AttackType::AOE, this});
//
// Once it has landed, `damage` is the health that was lost. Healing is no blow: BaseUnit::Heal.
struct Hit {
    float damage = 0;
    DamageType damageType = DamageType::PHYSICS;
    AttackType attackType = AttackType::AOE;
    BaseUnit* attacker = nullptr;  // may be absent: a trap, a poison whose maker is gone
    BaseUnit* victim = nullptr;

    Hit WithDamage(float newDamage) const { return {newDamage, damageType, attackType, attacker, victim}; }
};

// What armour, or resistance, leaves of a blow; below 0 it adds to it. sources/tables reckons with the same.
inline float AfterArmour(float damage, float armour) {
    return armour >= 0 ? damage * 100 / (armour + 100) : (2 - 100 / (100 - armour)) * damage;
}

// Damage that passes this part, 0 to 1, of the victim's armour or resistance: as much more as that will take away
// again.
inline float PiercingDamage(float damage, float armour, float piercedFraction) {
    if (damage <= 0 || armour <= 0) return damage;
    return damage * AfterArmour(1, armour * (1 - piercedFraction)) / AfterArmour(1, armour);
}
