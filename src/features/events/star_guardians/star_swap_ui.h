#pragma once
#include "design/goods/shop_item_data.h"
#include "screens/rewards/reward_item_ui.h"
#include "ui/button.h"
#include "ui/input_field.h"

// Something to be had for stars, as often at once as the player likes and can pay. Of several things he picks one.
class StarSwapUI : public Component {
public:
    Ref<Node> needs, gives, cell;  // cell: a template
    Ref<Button> less, more, swap;
    Ref<InputField> number;
    FIELDS(Component, needs, gives, cell, less, more, swap, number)
    OPERATIONS(Component, Change, Read, Swap)

    using Offer = std::shared_ptr<const ShopExchangeItemData>;
    Event<const Offer&, int> wanted;  // so many times
    void Show(const Offer& offer, int balance);
    void Change(int by) { Set(m_times + by); }
    void Read();  // what he has written
    void Swap() { wanted.Raise(m_offer, m_times); }

private:
    void Set(int times);
    Offer m_offer;
    int m_most = 1, m_times = 1;
};
