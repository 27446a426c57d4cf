#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "features/shop/goods_card_ui.h"

// A pack that may be locked until a map is won.
class LongWatchPackUI : public GoodsCardUI {
public:
    void ShowPack(const std::shared_ptr<const SaleBundleItemData>& row, const std::string& title,
                  const std::string& picture);
};
