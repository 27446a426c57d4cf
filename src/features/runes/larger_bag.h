#pragma once

// Offers the player more room for runes. With isFull, says that the bag is full.
void OfferLargerBag(bool isFull);
