#pragma once
#include "features/events/live_event_scene.h"
#include "features/sales/sale_card_ui.h"
#include "ui/scroll_view.h"

// The night market: its stalls side by side, and a view that shows its chests in turn.
class BlackMarketScene : public LiveEventScene {
public:
    std::vector<Ref<SaleCardUI>> stalls;     // all but the shelf, with one pack each, from the left
    Ref<Node> shelf, shelfItems, shelfItem;  // shelfItem: a template with a SaleCardUI
    Ref<ScrollView> chestView;               // shows one chest at a time
    Ref<Node> chest;                         // a template with a SaleCardUI
    int restockPrice = 0;                    // in gems
    Ref<Button> restockButton;
    Ref<Text> restockCost;  // restockPrice, on the button
    Ref<TimeRemainUI> untilRestock;
    std::vector<std::string> pictures, chestPictures;
    FIELDS(LiveEventScene, stalls, shelf, shelfItems, shelfItem, chestView, chest, restockPrice, restockButton,
           restockCost, untilRestock, pictures, chestPictures)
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
    Routine CyclingChests();
};
