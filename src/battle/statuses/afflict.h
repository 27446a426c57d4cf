#pragma once

class BaseUnit;

// The states that most blows leave behind, each in one call. The dead get none.
namespace Afflict {
void Stun(BaseUnit& unit, float seconds);
void Sleep(BaseUnit& unit, float seconds);
void Freeze(BaseUnit& unit, float seconds);
void Slow(BaseUnit& unit, float percent, float seconds);
void Burn(BaseUnit& unit, float damagePerSecond, float seconds, BaseUnit* attacker = nullptr);
void MildPoison(BaseUnit& unit, float damagePerSecond, float seconds, BaseUnit* attacker);
void Poison(BaseUnit& unit, float damagePerSecond, float seconds, BaseUnit* attacker = nullptr);  // slows, too
void Bleed(BaseUnit& unit, float damage, float seconds, BaseUnit* attacker);                      // weakens, too
}  // namespace Afflict
