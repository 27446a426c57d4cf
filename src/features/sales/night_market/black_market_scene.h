#pragma once
#include "features/events/live_event_scene.h"
#include "features/sales/sale_card_ui.h"
#include "ui/scroll_view.h"

// The stalls of the night market side by side. Its chests come forward one after the other.
class BlackMarketScene : public LiveEventScene {
public:
    std::vector<Ref<SaleCardUI>> stalls;     // those with a single pack, from the left
    Ref<Node> shelf, shelfItems, shelfItem;  // thing: a template with a SaleCardUI
    Ref<ScrollView> chestView;               // shows one
    Ref<Node> chest;                         // a template with a SaleCardUI
    int restockPrice = 0;                    // in gems
    Ref<Text> restockCost;                   // the same, on the button
    Ref<TimeRemainUI> untilRestock;
    std::vector<std::string> pictures, chestPictures;
    FIELDS(LiveEventScene, stalls, shelf, shelfItems, shelfItem, chestView, chest, restockPrice, restockCost,
           untilRestock, pictures, chestPictures)
    OPERATIONS(LiveEventScene, Explain, Restock)
    void Explain() override;
    void Restock();

protected:
    LiveEventData& Data() const override;
    void OnCreate() override;
    void OnEnable() override;
    void Show() override;

private:
    void ShowStalls();
    void ShowShelf();
    void ShowChests();
    Routine TurningChests();
};
