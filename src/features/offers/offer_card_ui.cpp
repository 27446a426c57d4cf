#include "offer_card_ui.h"

#include "design/texts/phrases.h"
#include "player/rewards.h"
#include "player/shop/purchases.h"
#include "screens/popups.h"

REGISTER_COMPONENT(OfferCardUI)

void OfferCardUI::Show(const Offer& offer) {
    m_offer = offer;
    GetNode().name = "Offer_" + std::to_string(offer.row->id);
    title->ShowKey(offer.title);
    image->sprite = offer.picture;
    profitBadge->SetActive(offer.profit > 0);
    profitText->SetText(Phrases::GetText("event/customize_package_profit", {offer.profit}));
    gifts->SetData(GiftsIn(*offer.row));
    soldOut->SetActive(!offer.canTake);
    soldOut->Find("Words")->Get<Text>()->SetText(Phrases::GetTakenButtonText(Purchases::GiftsOf(*offer.row)));
    clock->GetNode().SetActive(offer.secondsLeft > 0);
    if (offer.secondsLeft > 0) clock->StartCountdown(offer.secondsLeft);
    const bool isForMoney = offer.row->IsSoldForMoney();
    buy->GetNode().SetActive(isForMoney);
    buy->interactable = offer.canTake;
    price->SetPlainText(offer.row->GetLocalPrice());
    video->GetNode().SetActive(!isForMoney);
    if (isForMoney) return;
    // Captures the offer: after the video the card may show another offer.
    const auto watched = [offer](bool isWatched) {
        if (isWatched) GiveForVideo(offer);
    };
    video->Offer(AdsPlacementType::TRIGGER_SALE_BUNDLE, watched, offer.isAvailable);
}

void OfferCardUI::GiveForVideo(const Offer& offer) {
    Rewards::DrawOrPick(offer.row->GetGifts(), [offer](bool, const Gifts& given) {
        offer.onTaken();
        Rewards::Give(given, true, "trigger_sale_bundle");
        Popups::ShowGifts(given);
    });
}

void OfferCardUI::Buy() {
    Purchases::Buy(m_offer.row, Purchases::IfBought(this, [this](const Gifts& got) { ShowBought(got); }));
}

Gifts OfferCardUI::GiftsIn(const ShopItemData& row) const { return Purchases::GiftsOf(row); }
void OfferCardUI::ShowBought(const Gifts& gifts) { Popups::ShowGifts(gifts); }
