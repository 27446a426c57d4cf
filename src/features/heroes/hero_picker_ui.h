#pragma once
#include "hero_item_ui.h"
#include "ui/scroll_view.h"

// Lets the player fill slots with heroes from a list. A tap on a chosen hero removes it. Heroes that are not chosen are
// grey, with a lock. The template is Heroes/Chooser; no screen contains it yet.
class HeroPickerUI : public Component {
public:
    std::vector<Ref<HeroItemUI>> slots;
    Ref<Node> heroList, heroCell;  // heroCell: a template
    Ref<ScrollView> scrollView;
    float scrollSeconds = 0.2f;
    FIELDS(Component, slots, heroList, heroCell, scrollView, scrollSeconds)
    OPERATIONS(Component, OnClickScroll)

    Event<> onSlotChange;
    void SetData(const std::vector<HeroItem*>& heroes);  // also empties the slots
    std::vector<int> SelectedHeroIds() const;
    void OnClickScroll(int direction);  // by a page; -1 or 1
    void ToggleHero(int heroId);

private:
    HeroItemUI* FindSlot(int heroId) const;  // -1: finds the first empty slot
};
