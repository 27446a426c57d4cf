#pragma once
#include "design/sale_bundle_item_data.h"
#include "features/shop/goods_card_ui.h"

// A pack of the event, with its discount and the price before.
class HalloweenPackUI : public GoodsCardUI {
public:
    Ref<Text> saleOff, before;
    FIELDS(GoodsCardUI, saleOff, before)
    void ShowPack(const std::shared_ptr<const SaleBundleItemData>& row, const std::string& picture);
};
