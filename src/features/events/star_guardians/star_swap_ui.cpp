#include "star_swap_ui.h"

#include "base/types/item_type.h"
#include "player/rewards.h"
#include "screens/cells.h"
#include "screens/price_on_button.h"

REGISTER_COMPONENT(StarSwapUI)

void StarSwapUI::Show(const Offer& offer, int balance) {
    m_offer = offer;
    const bool isPick = offer->ItemType() == ItemType::ExchangeSelectHero;
    Gifts goods;
    if (isPick) AddGift(goods, 0, 1, ItemType::HeroSelectedSpecial);  // one of those whom he lacks
    else goods = offer->GetGiftsExchange();
    const auto cells = Cells<RewardItemUI>(*gives, *cell, goods.size());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->SetData(*goods[i]);
    Cells<RewardItemUI>(*needs, *cell, 1)[0]->SetData(BaseItem(0, offer->spentQuantity, int(offer->itemBuyType)));
    m_most = isPick ? 1 : std::max(balance / std::max(offer->spentQuantity, 1), 1);
    for (Node* part : {&less->GetNode(), &more->GetNode(), &number->GetNode()}) part->SetActive(!isPick);
    const bool isOfUse = !isPick || !Rewards::WithoutOwned(offer->GetGiftsExchange()).empty();
    swap->interactable = isOfUse && balance >= offer->spentQuantity;
    GetNode().name = "Offer_" + std::to_string(offer->id);
    swap->GetNode().name = "Exchange_" + std::to_string(offer->id);
    Set(m_times);
}

void StarSwapUI::Set(int times) {
    m_times = std::clamp(times, 1, m_most);
    less->interactable = m_times > 1, more->interactable = m_times < m_most;
    number->SetValue(std::to_string(m_times));
    PriceOnButton::Show(swap->GetNode(), BaseItem(0, m_times * m_offer->spentQuantity, int(m_offer->itemBuyType)));
    swap->GetNode().Find("Label")->SetActive(true);  // it says what for, too
}

void StarSwapUI::Read() { Set(std::atoi(number->Value().c_str())); }
