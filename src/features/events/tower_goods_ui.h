#pragma once
#include "design/goods/shop_item_data.h"
#include "screens/rewards/reward_item_ui.h"
#include "ui/button.h"

// A thing on a floor of a tower: what it costs, and how many are left.
class TowerGoodsUI : public Component {
public:
    Ref<RewardItemUI> gift;
    Ref<Image> token;
    Ref<Text> price, left;
    Ref<Node> taken;
    Ref<Button> button;
    FIELDS(Component, gift, token, price, left, taken, button)
    OPERATIONS(Component, Want)

    Event<int> wanted;  // its place
    void Show(int place, const ShopExchangeItemData& row, int exchanged);
    void Want() { wanted.Raise(m_place); }

private:
    int m_place = 0;
};
