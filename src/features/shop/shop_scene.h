#pragma once
#include "goods_card_ui.h"
#include "screens/remembered_index.h"
#include "screens/screen.h"
#include "screens/shop_scene_params.h"
#include "ui/progress_bar.h"
#include "ui/toggle_group.h"

// The shop. Opened without parameters, it shows the tab that was open last.
class ShopScene : public ScreenWithData<ShopSceneParams> {
public:
    Ref<ToggleGroup> tabbar;
    std::vector<int> tabs;                         // the ShopTab of each toggle
    std::vector<Ref<Node>> cardLists;              // the parent of each tab's cards
    std::vector<Ref<Node>> cardTemplates;          // the template of each tab's cards
    Ref<Node> coins, stars, keys, gems, crystals;  // balances, shown on some tabs only
    Ref<Node> crystalSaleGo;
    Ref<ProgressBar> vipBar;
    Ref<Text> vipProgress;
    Ref<Image> vipMedal;
    FIELDS(Screen, tabbar, tabs, cardLists, cardTemplates, coins, stars, keys, gems, crystals, crystalSaleGo, vipBar,
           vipProgress, vipMedal)
    OPERATIONS(Screen, ShowTab, Explain)

    void OnOpen() override;
    void OnOpenWith(const ShopSceneParams& params) override;
    void ShowTab(int index);
    void Refresh() override { ShowTab(m_tabIndex); }
    void Explain();  // tells what the tab's currency is for

private:
    void HideEmptyTabs();
    void ShowVip();
    int m_tabIndex = 0;
    static inline RememberedIndex s_lastTabIndex;
};
