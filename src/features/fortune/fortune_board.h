#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "screens/rewards/item_view_ui.h"
#include "ui/button.h"
#include "ui/text.h"

// A thing for so many spins, or for clovers.
class FortuneRowUI : public Component {
public:
    Ref<ItemViewUI> item;
    Ref<Text> price;
    Ref<Node> ready, taken;
    FIELDS(Component, item, price, ready, taken)
    OPERATIONS(Component, Take)

    Event<const SaleBundleItemData&> wanted;
    void Show(const std::shared_ptr<const SaleBundleItemData>& row, int64_t cost, bool isReady, bool isTaken);
    void Take() {
        if (taken->IsActiveSelf()) item->Explain();
        else wanted.Raise(*m_row);
    }

private:
    std::shared_ptr<const SaleBundleItemData> m_row;
};

// Beside both wheels: gifts for many spins, and a small shop that takes clovers only.
class FortuneBoard : public Component {
public:
    Ref<Text> spins, clovers;
    Ref<Node> gifts, wares, giftCell, wareCell;  // the cells are templates
    FIELDS(Component, spins, clovers, gifts, wares, giftCell, wareCell)
    void Show();

private:
    void TakeGift(const SaleBundleItemData& row);
    void Buy(const SaleBundleItemData& row);
};
