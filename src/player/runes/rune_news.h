#pragma once
#include "rune_data.h"

// What the player does with runes, for everybody who counts it. Whoever does it raises these, once it is stored.
struct RuneNews {
    static inline Event<int> Received;                 // its star, from 0; also by rewards and purchases
    static inline Event<const Data::Runes&> Summoned;  // out of chests
    static inline Event<int> ChestsOpened;             // how many at once
    static inline Event<> GoldenChestOpened;
    static inline Event<const Data::RuneItem&, bool> Enhanced;  // the rune after the try; has it succeeded?
    static inline Event<const Data::RuneItem&> Composed;        // the new one
    static inline Event<int, int, Data::RuneItem*> Worn;        // hero, place
    static inline Event<int> Sold;                              // for so many crystals
};
