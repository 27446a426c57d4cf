#pragma once
#include "design/goods/gifts.h"

// The gifts with which the server compensates players for a fault in the game.
class CompensationGifts {
public:
    static const Gifts& All() { return s_gifts; }
    static void Read(const std::string& config);

private:
    static inline Gifts s_gifts;
};
