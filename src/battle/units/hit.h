#pragma once
#include "base/types/combat.h"

class BaseUnit;

// One hit on a unit. ReceiveAttack sets the victim itself, but callers of LaunchAttack must set it:
//
//     enemy->ReceiveAttack({damage, DamageType::MAGIC, AttackType::AOE, this});
//
// In onDealDamage, onGetKilled and onKill, `damage` is the health that was lost. To heal, use BaseUnit::Heal.
struct Hit {
    float damage = 0;
    DamageType damageType = DamageType::PHYSICS;
    AttackType attackType = AttackType::AOE;
    BaseUnit* attacker = nullptr;  // null for traps, and for poison whose source is gone
    BaseUnit* victim = nullptr;

    Hit WithDamage(float newDamage) const { return {newDamage, damageType, attackType, attacker, victim}; }
};

// The damage that remains after armor or resistance; negative armor increases it. The scripts in sources/tables
// balance units with the same formula.
inline float AfterArmor(float damage, float armor) {
    return armor >= 0 ? damage * 100 / (armor + 100) : (2 - 100 / (100 - armor)) * damage;
}

// Lets an attack ignore a fraction (0 to 1) of the armor: raises the damage beforehand, since AfterArmor always applies
// the full armor.
inline float PiercingDamage(float damage, float armor, float piercedFraction) {
    if (damage <= 0 || armor <= 0) return damage;
    return damage * AfterArmor(1, armor * (1 - piercedFraction)) / AfterArmor(1, armor);
}
