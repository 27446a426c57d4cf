#pragma once
#include "engine/vec.h"

// In the order of the words' pictures.
enum class TEXT_TYPE { EXPLODE, MAGIC, BOW, MELEE, CRIT, HEADSHOT, ATK_SPEED };

// The drawn words that jump out of a fight.
struct TextEffect {
    static void Show(TEXT_TYPE type, const Engine::Vec3& place);
};
