#pragma once
#include "goods_card_ui.h"
#include "screens/screen.h"
#include "ui/progress_bar.h"
#include "ui/toggle_group.h"

// The shop. Opened with an int it shows that ShopTab.
class ShopScene : public Screen {
public:
    Ref<ToggleGroup> tabbar;
    std::vector<int> tabs;                         // the ShopTab of each toggle
    std::vector<Ref<Node>> shelves;                // where its cards stand
    std::vector<Ref<Node>> cards;                  // and their templates
    Ref<Node> coins, stars, keys, gems, crystals;  // counters that only some tabs need
    Ref<ProgressBar> vipBar;
    Ref<Text> vipProgress;
    Ref<Image> vipMedal;
    FIELDS(Screen, tabbar, tabs, shelves, cards, coins, stars, keys, gems, crystals, vipBar, vipProgress, vipMedal)
    OPERATIONS(Screen, ShowTab)

    void OnSet(const std::any& data) override;
    void ShowTab(int place);

private:
    void Refresh() { ShowTab(m_place); }
    void ShowVip();
    int m_place = 0;
};
