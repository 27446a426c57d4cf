#pragma once
#include "base/types/rune_type.h"
#include "base_item_data.h"

// The chances of the rune types in random draws.
class RuneTypeChanceData : public BaseItemData {
public:
    std::vector<float> chances;  // relative to each other, by RuneType
    void ParseData(const Row& row) override;
    RuneType GetRandomRuneType() const;
};

RuneType GetRandomRuneType();  // uses the table's chances; equal chances if the table is missing
