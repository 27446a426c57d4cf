#pragma once
#include "goods_card_ui.h"
#include "screens/remembered_index.h"
#include "screens/screen.h"
#include "screens/shop_scene_params.h"
#include "ui/progress_bar.h"
#include "ui/toggle_group.h"

// The shop. By its name alone it shows the shelf of the last visit.
class ShopScene : public ScreenWithData<ShopSceneParams> {
public:
    Ref<ToggleGroup> tabbar;
    std::vector<int> tabs;                         // the ShopTab of each toggle
    std::vector<Ref<Node>> cardLists;              // where its cards stand
    std::vector<Ref<Node>> cardTemplates;          // and their templates
    Ref<Node> coins, stars, keys, gems, crystals;  // counters that only some tabs need
    Ref<Node> crystalSaleGo;                       // on the tab of crystals, while they are cheaper or more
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
    void Explain();  // what the currency of this tab is for

private:
    void HideEmptyTabs();
    void ShowVip();
    int m_tabIndex = 0;
    static inline RememberedIndex s_lastTabIndex;
};
