#pragma once
#include "design/goods/base_item.h"

// An enemy or a tower in the codex.
class CodexEntry : public BaseItem {
public:
    int unlocked = 0;  // above 0: visible to the player

    explicit CodexEntry(int id = 0, int unlock = 0, int type = 0) : BaseItem(id, 0, type), unlocked(unlock) {}
    void DescribeSaved(SavedFields& saved) override;
    void ApplyStored(const BaseItem* stored) override;
    bool IsUnlocked() const { return unlocked > 0; }
};
