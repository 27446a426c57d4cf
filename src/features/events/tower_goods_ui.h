#pragma once
#include "design/goods/shop_item_data.h"
#include "screens/rewards/reward_item_ui.h"
#include "ui/button.h"

// An item for exchange on a floor of an event's tower: its price, and how many are left.
class TowerGoodsUI : public Component {
public:
    Ref<RewardItemUI> gift;
    Ref<Image> token;
    Ref<Text> price, remaining;
    Ref<Node> taken;
    Ref<Button> button;
    FIELDS(Component, gift, token, price, remaining, taken, button)
    OPERATIONS(Component, Tap)

    Event<int> tapped;  // the index on the floor
    void Show(int index, const ShopExchangeItemData& row, int exchanged);
    void Tap() { tapped.Raise(m_index); }

private:
    int m_index = 0;
};
