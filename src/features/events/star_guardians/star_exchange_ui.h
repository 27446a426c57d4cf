#pragma once
#include "design/goods/shop_item_data.h"
#include "screens/rewards/reward_item_ui.h"
#include "ui/button.h"
#include "ui/input_field.h"

// An offer in exchange for stars. The player sets how often to take it, or picks one hero if the offer has several.
class StarExchangeUI : public Component {
public:
    Ref<Node> price, goods, cell;  // cell: a template
    Ref<Button> less, more, exchange;
    Ref<InputField> number;
    FIELDS(Component, price, goods, cell, less, more, exchange, number)
    OPERATIONS(Component, ChangeTimes, ReadTimes, Exchange)

    using Offer = std::shared_ptr<const ShopExchangeItemData>;
    Event<const Offer&, int> exchangeRequested;  // the offer, and how often to take it
    void Show(const Offer& offer, int balance);
    void ChangeTimes(int by) { SetTimes(m_times + by); }
    void ReadTimes();  // from the text field
    void Exchange() { exchangeRequested.Raise(m_offer, m_times); }

private:
    void SetTimes(int times);
    Offer m_offer;
    int m_maxTimes = 1, m_times = 1;
};
