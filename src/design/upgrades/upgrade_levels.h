#pragma once

// The player's upgrade levels for one tower type or for the heroes.
struct UpgradeLevels {
    int silver = 0, purple = 0;  // bought with silver and violet stars
};
