#pragma once

// How far the player has come with one line in the two upgrade trees.
struct UpgradeLevels {
    int silver = 0, purple = 0;  // bought for silver and for violet stars
};
