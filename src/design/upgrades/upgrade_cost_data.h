#pragma once
#include "design/goods/base_item_data.h"

// The stars that the five upgrades of a line cost.
class UpgradeCostData : public BaseItemData {
public:
    std::vector<int> stars;
    void ParseData(const Row& row) override;
    int StarCost(int index) const { return index >= 0 && size_t(index) < stars.size() ? stars[size_t(index)] : -1; }
};
