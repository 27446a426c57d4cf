#pragma once
#include "engine/vec.h"

// The words. Each value is the index of the picture in EffectId::DEAD_VOICE_EFFECT.
enum class TEXT_TYPE { EXPLODE, MAGIC, BOW, MELEE, CRIT, HEADSHOT, ATK_SPEED };

// Pictures of short words that pop up in combat.
struct TextEffect {
    static void Show(TEXT_TYPE type, const Engine::Vec3& place);
};
