#include "star_exchange_ui.h"

#include "base/types/item_type.h"
#include "player/rewards.h"
#include "screens/cells.h"
#include "screens/price_on_button.h"

REGISTER_COMPONENT(StarExchangeUI)

void StarExchangeUI::Show(const Offer& offer, int balance) {
    m_offer = offer;
    const bool isPick = offer->ItemType() == ItemType::ExchangeSelectHero;
    Gifts gifts;
    if (isPick) AddGift(gifts, 0, 1, ItemType::HeroSelectedSpecial);  // stands for a hero of the player's choice
    else gifts = offer->GetGifts();
    const auto cells = GetCells<RewardItemUI>(*goods, *cell, gifts.size());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->SetData(*gifts[i]);
    GetCells<RewardItemUI>(*price, *cell, 1)[0]->SetData(BaseItem(0, offer->currencyPrice, int(offer->currency)));
    m_maxTimes = isPick ? 1 : std::max(balance / std::max(offer->currencyPrice, 1), 1);
    for (Node* part : {&less->GetNode(), &more->GetNode(), &number->GetNode()}) part->SetActive(!isPick);
    const bool isUseful = !isPick || !Rewards::WithoutOwned(offer->GetGifts()).empty();
    exchange->interactable = isUseful && balance >= offer->currencyPrice;
    GetNode().name = "Offer_" + std::to_string(offer->id);
    exchange->GetNode().name = "Exchange_" + std::to_string(offer->id);
    SetTimes(m_times);
}

void StarExchangeUI::SetTimes(int times) {
    m_times = std::clamp(times, 1, m_maxTimes);
    less->interactable = m_times > 1;
    more->interactable = m_times < m_maxTimes;
    number->SetValue(std::to_string(m_times));
    PriceOnButton::Show(exchange->GetNode(), BaseItem(0, m_times * m_offer->currencyPrice, int(m_offer->currency)));
    exchange->GetNode().Find("Label")->SetActive(true);  // PriceOnButton hides it
}

void StarExchangeUI::ReadTimes() { SetTimes(std::atoi(number->Value().c_str())); }
