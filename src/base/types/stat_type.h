#pragma once

// The stats of units that effects, runes and bonuses change. Tables contain these numbers.
enum class StatType {
    HEALTH,
    MOVE_SPEED,
    ATTACK_SPEED,
    ARMOR,
    RESISTANCE,
    DAMAGE,
    CRIT_RATE,
    CRIT_DAMAGE,
    LIFE_STEAL,
    ATTACK_RANGE,
    HP_REGEN,
    TIME_RESPAWN,
    SKILL_COOLDOWN,
};

// The stats of heroes that runes and texts use.
enum class StatValueType {
    ATTACK_DAMAGE,
    DEFENSE,
    RESISTANCE,
    HP,
    ATTACK_SPEED,
    CRIT_RATE,
    CRIT_DAMAGE,
    LIFE_STEAL,
    HP_REGEN,
    RESPAWN_TIME,
    SKILL_COOLDOWN,
    BONUS_DAMAGE_FROM_ARMOR,
    BONUS_DAMAGE_FROM_RESISTANCE,
    ATTACK_RANGE,
    MOVE_SPEED,
    NONE,
};
