#pragma once

// What a hero's skill asks of its button.
struct SkillButtonData {
    float cooldown = 0;    // seconds; for several charges, until one comes back
    float stack = 1;       // charges
    float time_stack = 0;  // seconds between two uses while there are charges
};
