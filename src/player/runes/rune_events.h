#pragma once
#include "rune_bag.h"

// What the player does with runes, for everybody who counts it. Whoever does it raises these, once it is stored.
struct RuneEvents {
    static inline Event<int> Received;           // its star, from 0; also by rewards and purchases
    static inline Event<const Runes&> Summoned;  // out of chests
    static inline Event<int> ChestsOpened;       // how many at once; the golden one counts as ten
    static inline Event<> GoldenChestOpened;
    static inline Event<const RuneItem&, bool> Enhanced;  // the rune after the try; has it succeeded?
    static inline Event<const RuneItem&> Composed;        // the new one
    static inline Event<int, int, RuneItem*> Equipped;    // hero, place
    static inline Event<int> Sold;                        // for so many crystals
};
