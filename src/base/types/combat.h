#pragma once
#include "engine/type.h"

// Armor reduces PHYSICS damage, and resistance reduces MAGIC damage. DIRECT damage ignores both. KO kills at once.
// Tables store DamageType as a number.
enum class DamageType { PHYSICS, MAGIC, DIRECT, KO };
enum class AttackType { MELEE, RANGED, DAMAGE_OVER_TIME, AOE };
enum class UnitType { GROUND, FLY, TOWER, HERO, CASTER, BOSS };
enum class UnitSize { TINY, HERO, MINIBOSS, BOSS };
enum class HeroState { IDLE, RALLY, ATTACK, DIE, MOVE, SKILL, NONE };  // RALLY: idle for long enough to heal
ENUM_NAMES(DamageType, PHYSICS, MAGIC, DIRECT, KO)
ENUM_NAMES(AttackType, MELEE, RANGED, DAMAGE_OVER_TIME, AOE)
ENUM_NAMES(UnitType, GROUND, FLY, TOWER, HERO, CASTER, BOSS)
ENUM_NAMES(UnitSize, TINY, HERO, MINIBOSS, BOSS)
ENUM_NAMES(HeroState, IDLE, RALLY, ATTACK, DIE, MOVE, SKILL, NONE)
