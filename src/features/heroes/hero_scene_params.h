#pragma once

// Opens the hero screen with this hero.
struct HeroSceneParams {
    int hero;
    static constexpr const char* scene = "HeroScene";
};
