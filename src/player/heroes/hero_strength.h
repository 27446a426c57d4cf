#pragma once

// What the player has made of his heroes and items, worked into the rows of the design that battles and screens read.
class HeroStrength {
public:
    static void Update(int heroId);  // after each change; -1: all heroes
    static void UpdateAll();         // power items too
};
