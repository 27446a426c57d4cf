#pragma once
#include "player/runes/rune_bag.h"

// Describes how a hero's stats change with the runes, in one coloured line for each stat. Empty if none changes.
std::string DescribeRuneChange(const Runes& before, const Runes& after, const std::string& increaseColour,
                               const std::string& decreaseColour);
