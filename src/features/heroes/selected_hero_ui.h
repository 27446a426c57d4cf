#pragma once
#include "hero_item_ui.h"
#include "ui/scroll_view.h"

// Some places, and a list of heroes of whom the player puts one into each. A tap takes him out again. The others look
// locked.
class SelectedHeroUI : public Component {
public:
    std::vector<Ref<HeroItemUI>> listHeroSelected;  // the places
    Ref<Node> layout, heroCell;                     // the list, and the template of its cells
    Ref<ScrollView> baseScrollView;
    float timeScroll = 0.2f;
    FIELDS(Component, listHeroSelected, layout, heroCell, baseScrollView, timeScroll)
    OPERATIONS(Component, OnClickScroll)

    Event<> onSlotChange;
    void SetData(const std::vector<HeroItem*>& heroes);  // empties the places
    std::vector<int> GetHeroesIdSelected() const;
    void OnClickScroll(int direction);  // -1 or 1: as many as are seen at once
    void HandleOnSelect(int heroId);

private:
    HeroItemUI* PlaceOf(int heroId) const;  // -1: the first empty one
};
