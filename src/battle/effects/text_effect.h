#pragma once
#include "engine/vec.h"

// In the order of the effect's pictures.
enum class TEXT_TYPE { EXPLODE, MAGIC, BOW, MELEE, CRIT, HEADSHOT, ATK_SPEED };

// Short drawn words that pop up in combat.
struct TextEffect {
    static void Show(TEXT_TYPE type, const Engine::Vec3& place);
};
