#pragma once
#include <functional>

// Asks whether the player buys more room for his runes; isFull: because he needs it now. The callback hears whether he
// did, but nothing when he declines.
void OfferLargerBag(std::function<void(bool)> callback, bool isFull);
