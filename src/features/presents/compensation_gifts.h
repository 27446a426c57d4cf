#pragma once
#include "design/goods/gifts.h"

// What the server gives to make up for something; nothing, as long as it has said nothing.
class CompensationGifts {
public:
    static const Gifts& All() { return s_gifts; }
    static void Read(const std::string& config);

private:
    static inline Gifts s_gifts;
};
