#pragma once

// Asks whether the player buys more room for his runes; isFull: because he needs it now.
void OfferLargerBag(bool isFull);
