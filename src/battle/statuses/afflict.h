#pragma once

class BaseUnit;

// Adds one of the most common status effects in a single call. Dead units are ignored.
namespace Afflict {
void Stun(BaseUnit& unit, float seconds);
void Sleep(BaseUnit& unit, float seconds);
void Freeze(BaseUnit& unit, float seconds);
void Slow(BaseUnit& unit, float percent, float seconds);
void Burn(BaseUnit& unit, float damagePerSecond, float seconds, BaseUnit* attacker = nullptr);
void MildPoison(BaseUnit& unit, float damagePerSecond, float seconds, BaseUnit* attacker);
void Poison(BaseUnit& unit, float damagePerSecond, float seconds, BaseUnit* attacker = nullptr);  // also slows
void Bleed(BaseUnit& unit, float damage, float seconds, BaseUnit* attacker);  // also weakens attacks
}  // namespace Afflict
