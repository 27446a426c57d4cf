#pragma once
#include "base/types/rune_type.h"
#include "base_item.h"

// One rune, in the bag or as a reward. Its id is a RuneType.
class RuneItem : public BaseItem {
public:
    int star = 0;  // from 0
    int level = 0;
    float enhanceChanceBonus = 0;  // percent points that failed tries have gathered
    int64_t uid = 0;               // given when it enters the bag
    int newMark = 0;               // 1 until the player has looked at it
    bool isEquipped = false;       // a hero wears it in some set; the bag keeps this true

    RuneItem();
    RuneItem(::RuneType type, int star, int level = 0, int quantity = 1);
    void DescribeSaved(SavedFields& saved) override;
    ::RuneType RuneType() const { return ::RuneType(id); }
    bool IsNew() const { return newMark > 0; }
    void SetNew(bool isNew) { newMark = isNew; }

    void ApplyEnhancement(bool isSuccess);  // a failed try makes the next one likelier
    void Reset();                           // as it enters the bag: no tries yet, nothing above what this build allows
    void ClampStored();                     // the same for one that was stored, with a line in the log

    void CopyFromData(const BaseItemData& row) override;
    void ParseData(const Row& row) override;  // and columns star and level
    std::shared_ptr<BaseItem> Clone() const override { return std::make_shared<RuneItem>(*this); }
    bool IsSameItem(const BaseItem& other) const override;  // of the same star, too
    std::string SameItemKey() const override;
};
