#pragma once
#include "design/goods/base_item_data.h"

// The stars that the five upgrades of a line cost.
class UpgradeItemData : public BaseItemData {
public:
    std::vector<int> list;
    void ParseData(const Row& row) override;
    int GetStarFromIndex(int index) const {
        return index >= 0 && size_t(index) < list.size() ? list[size_t(index)] : -1;
    }
};
