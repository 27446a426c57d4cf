#pragma once
#include "goods_card_ui.h"
#include "screens/remembered.h"
#include "screens/screen.h"
#include "screens/shop_visit.h"
#include "ui/progress_bar.h"
#include "ui/toggle_group.h"

// The shop. By its name alone it shows the shelf of the last visit.
class ShopScene : public ScreenOf<ShopVisit> {
public:
    Ref<ToggleGroup> tabbar;
    std::vector<int> tabs;                         // the ShopTab of each toggle
    std::vector<Ref<Node>> shelves;                // where its cards stand
    std::vector<Ref<Node>> cards;                  // and their templates
    Ref<Node> coins, stars, keys, gems, crystals;  // counters that only some tabs need
    Ref<Node> sale;                                // on the tab of crystals, while they are cheaper or more
    Ref<ProgressBar> vipBar;
    Ref<Text> vipProgress;
    Ref<Image> vipMedal;
    FIELDS(Screen, tabbar, tabs, shelves, cards, coins, stars, keys, gems, crystals, sale, vipBar, vipProgress,
           vipMedal)
    OPERATIONS(Screen, ShowTab, Explain)

    void OnOpen() override;
    void OnSet(const ShopVisit& visit) override;
    void ShowTab(int place);
    void Refresh() override { ShowTab(m_place); }
    void Explain();  // what the currency of this tab is for

private:
    void HideEmptyTabs();
    void ShowVip();
    int m_place = 0;
    static inline Remembered s_lastPlace;
};
