#pragma once
#include "design/goods/base_item_data.h"

// The prices, in stars, of the five upgrade levels of a tower type, a power item or the heroes.
class UpgradeCostData : public BaseItemData {
public:
    std::vector<int> stars;
    void ParseData(const Row& row) override;
    int StarCost(int index) const { return index >= 0 && size_t(index) < stars.size() ? stars[size_t(index)] : -1; }
};
