#pragma once
#include "design/goods/base_item.h"

// The level of one hero skill; 0 if the hero has not learnt it yet.
class Skill : public BaseItem {
public:
    int level = 0;

    explicit Skill(int id = 0, int startLevel = 0) : BaseItem(id, 0, 0), level(startLevel) {}
    void DescribeSaved(SavedFields& saved) override { BaseItem::DescribeSaved(saved), saved("level", level); }
    void ApplyStored(const BaseItem* stored) override;
};
