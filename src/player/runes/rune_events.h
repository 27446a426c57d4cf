#pragma once
#include "rune_bag.h"

// Events about the player's runes, for quests and statistics. Raise them only after the change is stored.
struct RuneEvents {
    static inline Event<int> Received;           // star of the new rune, from 0; also raised for rewards and purchases
    static inline Event<const Runes&> Summoned;  // from chests
    static inline Event<int> ChestsOpened;       // number opened at once; the golden chest counts as ten
    static inline Event<> GoldenChestOpened;
    static inline Event<const RuneItem&, bool> Enhanced;  // the rune after the attempt, and whether it succeeded
    static inline Event<const RuneItem&> Merged;          // the merged rune
    static inline Event<int, int, RuneItem*> Equipped;    // hero id, slot, rune
    static inline Event<int> Sold;                        // price in crystals
};
