#pragma once
#include "design/goods/base_item.h"

// The level of one line in an upgrade tree.
class Upgrade : public BaseItem {
public:
    static constexpr int MAX_LEVEL = 5;
    int level = 0;

    explicit Upgrade(int id = 0, int level = 0) : BaseItem(id, 0, 0), level(level) {}
    void DescribeSaved(SavedFields& saved) override { BaseItem::DescribeSaved(saved), saved("l", level); }
    void ApplyStored(const BaseItem* stored) override;
};
