#pragma once
#include "design/goods/base_item.h"

// How far a hero has learnt one of his skills. Level 0: not yet.
class Skill : public BaseItem {
public:
    int level = 0;

    explicit Skill(int id = 0, int startLevel = 0) : BaseItem(id, 0, 0), level(startLevel) {}
    void DescribeSaved(SavedFields& saved) override { BaseItem::DescribeSaved(saved), saved("level", level); }
    void ApplyStored(const BaseItem* stored) override;
};
