#pragma once
#include "base/types/item_type.h"
#include "screens/screen_part.h"
#include "ui/button.h"
#include "ui/text.h"

// How much of a dust he has, and how much of it is strewn on the rune before that is struck. Players without any do not
// see it.
class DustUI : public Component, public ScreenPart {
public:
    bool isGold = false;
    float bonus = 0;  // of each, as a part of the chance
    Ref<Text> number;
    Ref<Button> less, more;
    FIELDS(Component, isGold, bonus, number, less, more)
    OPERATIONS(Component, ChangeCount)

    Event<> changed;
    ItemType Type() const { return isGold ? ItemType::GOLD_DUST : ItemType::SILVER_DUST; }
    int Used() const { return m_used; }
    void Reset();  // with another rune, or after a try
    void Refresh() override;
    void ChangeCount(int count);   // 1 more or less
    void Show(bool isGuaranteed);  // that the rune gets better: more would be for nothing

private:
    int Owned() const;
    int m_used = 0;
};
