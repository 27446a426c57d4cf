#pragma once
#include "features/shop/goods_card_ui.h"
#include "screens/time_remain_ui.h"

class SaleBundleItemData;

// A pack of the first week, with a countdown until its day.
class FirstWeekPackUI : public GoodsCardUI {
public:
    Ref<Text> regularPrice;
    Ref<TimeRemainUI> untilOpen;
    FIELDS(GoodsCardUI, regularPrice, untilOpen)
    OPERATIONS(GoodsCardUI, Order)

    void ShowPack(const std::shared_ptr<const SaleBundleItemData>& row, const std::string& picture);
    void Order();

private:
    std::shared_ptr<const SaleBundleItemData> m_pack;
};
