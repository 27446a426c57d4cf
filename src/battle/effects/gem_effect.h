#pragma once
#include "engine/vec.h"

// Says what the player has just got.
struct GemEffect {
    enum TYPE { GEM, GOLD };
    static void Show(int number, TYPE type, Engine::Vec2 place);
};
