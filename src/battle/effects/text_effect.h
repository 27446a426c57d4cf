#pragma once
#include "engine/vec.h"

// The words that TextEffect can show. Each value is the index of a picture of the effect DEAD_VOICE_EFFECT.
enum class TEXT_TYPE { EXPLODE, MAGIC, BOW, MELEE, CRIT, HEADSHOT, ATK_SPEED };

// Pictures of short words that pop up in combat.
struct TextEffect {
    static void Show(TEXT_TYPE type, const Engine::Vec3& place);
};
