#pragma once
#include "base/types/rune_type.h"
#include "base_item_data.h"

// How often each kind of rune comes.
class RuneTypeChanceData : public BaseItemData {
public:
    std::vector<float> chances;  // percents by RuneType
    void ParseData(const Row& row) override;
    RuneType GetRandomRuneType() const;
};

RuneType GetRandomRuneType();  // by the table; any kind without one
