#include "invest_offer_scene.h"

#include "design/texts/phrases.h"
#include "invest.h"
#include "player/rewards.h"
#include "player/shop/purchases.h"
#include "screens/sell_pack.h"

REGISTER_COMPONENT(InvestOfferScene)

void InvestOfferScene::Refresh() {
    const auto offer = Invest::Offer();
    if (!offer) return Close();
    Gifts all;
    for (const BaseItem& present : Invest::DailyGifts()) all.push_back(present.Clone());
    details->SetText(Phrases::GetText("worldmap/invest_allday_details", {int(all.size())}));
    totals->SetData(Rewards::MergeEqual(all));
    price->SetPlainText(offer->GetLocalPrice());
    vipPoints->SetPlainText(std::to_string(int(offer->vipPoint)));
    buy->interactable = Purchases::CanBuy(*offer);
}

void InvestOfferScene::Buy() {
    SellPack(*this, Invest::Offer(), Invest::Claim);  // gives the first day's gift at once
}
