#pragma once

// To the room of the heroes, to see this one.
struct HeroVisit {
    int hero;
    static constexpr const char* scene = "HeroScene";
};
