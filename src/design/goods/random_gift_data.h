#pragma once
#include "design/readers.h"
#include "gifts.h"

// Gifts left to chance: a tree in which every draw goes down to one end. An end gives its own reward, `Quantity` times.
class RandomGiftData : public BaseItemData {
public:
    float weight = 0;              // its weight among its brothers
    int minimum = 0, maximum = 0;  // how many; the maximum never comes
    int value = 0;                 // the star of a rune
    int limitNumber = 0;
    std::vector<std::shared_ptr<RandomGiftData>> children;

    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;

    Gifts GetRandomGift() const;
    int GetRandomGiftIndex() const;  // which of its children a draw takes; 0 without a choice
    Gifts GetGifts() const;          // of all children, or of this end
    Gifts GetPlainItems() const;     // one for each child, as written
    Gifts GetReward() const;         // of this end, once
    bool RollChance() const;         // weight as a percent chance
};
TableReader<RandomGiftData> ReadRandomGift();  // a table as the children of one row, for a single draw
