#pragma once
#include "engine/type.h"

// What a timed effect does to its unit. Effects of one kind do not sit together on a unit.
enum class EFFECT_TYPE {
    NONE,
    SLOW,
    DOT,
    BUFF,
    STUN,
    SILENT,
    BLEED,
    DEBUFF,
    PURIFY,
    IMMORTAL,
    UNDYING,
    ATTACK_DAMAGE,
    LIFE_STEAL,
    CRIT_RATE,
    CRIT_DAMAGE,
    MOVE_SPEED,
    EFFECT_BUFF,
    SIGNS_OF_EXPLOSION,
    POISON,
    REDUCE_DAMAGE,
    BUFF_HEALING,
    IGNITE,
    ATTACK_SPEED,
    REDUCE_ATTACK_SPEED,
    ARMOR,
    RESISTANCE,
    MARK,
    LAVA_IGNITE,
    TRUE_DAMAGE,
    COUNTER_ATTACK,
    CLEANSE,
    DEATH_MARK,
};
ENUM_NAMES(EFFECT_TYPE, NONE, SLOW, DOT, BUFF, STUN, SILENT, BLEED, DEBUFF, PURIFY, IMMORTAL, UNDYING, ATTACK_DAMAGE,
           LIFE_STEAL, CRIT_RATE, CRIT_DAMAGE, MOVE_SPEED, EFFECT_BUFF, SIGNS_OF_EXPLOSION, POISON, REDUCE_DAMAGE,
           BUFF_HEALING, IGNITE, ATTACK_SPEED, REDUCE_ATTACK_SPEED, ARMOR, RESISTANCE, MARK, LAVA_IGNITE, TRUE_DAMAGE,
           COUNTER_ATTACK, CLEANSE, DEATH_MARK)

// What a cleansing takes away.
constexpr bool IsDebuff(EFFECT_TYPE type) {
    using enum EFFECT_TYPE;
    switch (type) {
        case SLOW:
        case DOT:
        case STUN:
        case SILENT:
        case BLEED:
        case DEBUFF:
        case SIGNS_OF_EXPLOSION:
        case POISON:
        case REDUCE_DAMAGE:
        case IGNITE:
        case REDUCE_ATTACK_SPEED:
        case MARK:
        case LAVA_IGNITE:
            return true;
        default:
            return false;
    }
}
