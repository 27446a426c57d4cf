#pragma once
#include "base/types/rune_type.h"
#include "base_item.h"

// A rune in the player's bag or as a reward. Its id is a RuneType.
class RuneItem : public BaseItem {
public:
    int star = 0;  // from 0: players see one star more
    int level = 0;
    float enhanceChanceBonus = 0;  // percentage points gained by failed attempts
    int64_t uid = 0;               // set when the rune enters the bag
    int newMark = 0;               // 1 until the player has looked at it
    bool isEquipped = false;       // by any hero, in any loadout; updated by RuneBag

    RuneItem();
    RuneItem(::RuneType type, int star, int level = 0, int quantity = 1);
    void DescribeSaved(SavedFields& saved) override;
    ::RuneType RuneType() const { return ::RuneType(id); }
    bool IsNew() const { return newMark > 0; }
    void SetNew(bool isNew) { newMark = isNew; }

    void ApplyEnhancement(bool isSuccess);  // success raises the level; a failure raises the next chance
    // For a rune that enters the bag: forgets failed attempts, and limits star and level as BuildSettings says.
    void Reset();
    void ClampStored();  // after loading: applies the same limits and logs violations

    void CopyFromData(const BaseItemData& row) override;
    void ParseData(const Row& row) override;  // also reads star and level
    std::shared_ptr<BaseItem> Clone() const override { return std::make_shared<RuneItem>(*this); }
    bool IsSameItem(const BaseItem& other) const override;  // also compares the star
    std::string SameItemKey() const override;
};
