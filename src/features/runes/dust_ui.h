#pragma once
#include "base/types/item_type.h"
#include "screens/screen_part.h"
#include "ui/button.h"
#include "ui/text.h"

// Selects how much dust to spend on the next enhancement, to raise its chance. Hidden if the player has none.
class DustUI : public Component, public ScreenPart {
public:
    bool isGold = false;
    float bonus = 0;  // added by one unit of dust, as a fraction of the base chance
    Ref<Text> number;
    Ref<Button> less, more;
    FIELDS(Component, isGold, bonus, number, less, more)
    OPERATIONS(Component, ChangeCount)

    Event<> changed;
    ItemType Type() const { return isGold ? ItemType::GOLD_DUST : ItemType::SILVER_DUST; }
    int Used() const { return m_used; }
    void Reset();  // selects no dust
    void Refresh() override;
    void ChangeCount(int change);  // by 1 or -1
    void Show(bool canHelp);       // canHelp: more dust would raise the chance

private:
    int Owned() const;
    int m_used = 0;
};
