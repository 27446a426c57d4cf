#pragma once

// To the room of the heroes, to see this one.
struct HeroSceneParams {
    int hero;
    static constexpr const char* scene = "HeroScene";
};
