#pragma once
#include "hero_item_ui.h"
#include "ui/scroll_view.h"

// Some places, and a list of heroes of whom the player puts one into each. A tap takes him out again. The others look
// locked.
class HeroPickerUI : public Component {
public:
    std::vector<Ref<HeroItemUI>> slots;  // the places
    Ref<Node> heroList, heroCell;        // the list, and the template of its cells
    Ref<ScrollView> scrollView;
    float scrollSeconds = 0.2f;
    FIELDS(Component, slots, heroList, heroCell, scrollView, scrollSeconds)
    OPERATIONS(Component, OnClickScroll)

    Event<> onSlotChange;
    void SetData(const std::vector<HeroItem*>& heroes);  // empties the places
    std::vector<int> SelectedHeroIds() const;
    void OnClickScroll(int direction);  // -1 or 1: as many as are seen at once
    void HandleOnSelect(int heroId);

private:
    HeroItemUI* FindSlot(int heroId) const;  // -1: the first empty one
};
