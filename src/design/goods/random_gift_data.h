#pragma once
#include "design/readers.h"
#include "gifts.h"

// A random gift, as a tree. A draw follows random children down to a leaf, which gives its own reward `quantity` times.
class RandomGiftData : public BaseItemData {
public:
    float weight = 0;              // relative to its siblings
    int minimum = 0, maximum = 0;  // range of the number of items; excludes the maximum
    int value = 0;                 // the star, for runes
    int limitNumber = 0;           // unused
    std::vector<std::shared_ptr<RandomGiftData>> children;

    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;

    Gifts GetRandomGift() const;
    int GetRandomGiftIndex() const;  // a random child; 0 if there are fewer than two
    Gifts GetGifts() const;          // the rewards of all children, or of this leaf
    Gifts GetPlainItems() const;     // an item for each child, without drawing rewards
    Gifts GetReward() const;         // this leaf's reward, once
    bool RollChance() const;         // uses `weight` as a chance in percent
};
TableReader<RandomGiftData> ReadRandomGift();  // reads all lines as the children of one row
