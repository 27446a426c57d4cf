#pragma once
#include "design/goods/base_item.h"

// An enemy or a tower of the codex.
class UnitItem : public BaseItem {
public:
    int unlock = 0;  // above 0: the player may read about it

    explicit UnitItem(int id = 0, int unlock = 0, int type = 0) : BaseItem(id, 0, type), unlock(unlock) {}
    void DescribeSaved(SavedFields& saved) override;
    void InsertData(const BaseItem* stored) override;
    bool IsUnlock() const { return unlock > 0; }
};
