#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "screens/rewards/item_view_ui.h"
#include "ui/button.h"
#include "ui/text.h"

// A cell with a gift for many spins, or with an item that costs clovers.
class FortuneRewardUI : public Component {
public:
    Ref<ItemViewUI> item;
    Ref<Text> price;
    Ref<Node> readyMark, takenMark;
    FIELDS(Component, item, price, readyMark, takenMark)
    OPERATIONS(Component, Take)

    Event<const SaleBundleItemData&> tapped;
    void Show(const std::shared_ptr<const SaleBundleItemData>& row, int64_t cost, bool isReady, bool isTaken);
    void Take() {
        if (takenMark->IsActiveSelf()) item->Explain();
        else tapped.Raise(*m_row);
    }

private:
    std::shared_ptr<const SaleBundleItemData> m_row;
};

// The panel beside the daily and the large wheel: gifts for many spins, and a small shop that takes only clovers.
class FortuneRewardsUI : public Component {
public:
    Ref<Text> spins, clovers;
    Ref<Node> gifts, wares, giftCell, wareCell;  // giftCell and wareCell are templates
    FIELDS(Component, spins, clovers, gifts, wares, giftCell, wareCell)
    void Show();

private:
    void TakeGift(const SaleBundleItemData& row);
    void Buy(const SaleBundleItemData& row);
};
