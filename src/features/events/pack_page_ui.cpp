#include "pack_page_ui.h"

#include "base/payment_service.h"
#include "design/goods/hero_skin_items.h"
#include "design/texts/phrases.h"
#include "live_event_data.h"
#include "player/rewards.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/time_remain_ui.h"

REGISTER_COMPONENT(EventPackUI)
REGISTER_COMPONENT(PackPageUI)

void EventPackUI::ShowPack(int index, const Pack& row, const std::string& picture) {
    m_pack = row;
    m_index = index;
    m_isFree = false;
    Show(ShopTab::PACKS, row);
    const Gifts all = row->GetGifts();
    const auto skin = std::ranges::find_if(all, [](const auto& gift) { return IsHeroSkin(gift->ItemType()); });
    image->sprite =
        skin == all.end() ? picture : PictureNames::HeroLargeIcon(int(HeroOfSkin((*skin)->ItemType())), (*skin)->id);
    buy->GetNode().name = "Buy_" + std::to_string(index);
    soldOut->Find("Words")->Get<Text>()->SetText(Phrases::GetTakenButtonText(all));

    GetNode().Find("Left")->SetActive(false);
    discount->GetNode().Parent()->SetActive(row->previousPrice > row->price);
    discount->SetText(Phrases::GetText("event/sale_off", {row->GetDiscountPercent()}));
}

void EventPackUI::OfferFree(bool isAvailable) {
    m_isFree = true;
    buy->interactable = isAvailable;
    soldOut->SetActive(!isAvailable);
}

void EventPackUI::OfferFree(const LimitedPurchases& taken, const LiveEventData& event) {
    const int64_t wait = taken.SecondsToNext(*m_pack);
    if (wait > 0 && event.IsOpenAfter(wait)) OfferFreeAfter(wait);
    else OfferFree(taken.CanTake(*m_pack));
}

void EventPackUI::OfferFreeAfter(int64_t secondsLeft) {
    OfferFree(secondsLeft < 1);
    soldOut->SetActive(false);
    // A free pack has none of these.
    oldPrice->GetNode().SetActive(false);
    vipPoints->GetNode().Parent()->SetActive(false);
    discount->GetNode().Parent()->SetActive(false);
    Node& label = *buy->GetNode().Find("Label");
    if (secondsLeft > 0) label.Get<TimeRemainUI>()->StartCountdown(secondsLeft, "", "button/btnclaim");
    else label.Get<Text>()->ShowKey("button/btnclaim");
}

void EventPackUI::OfferForVideo(AdsPlacementType placement, bool (*isAvailable)(const ShopItemData&),
                                void (*onGiven)(const ShopItemData&)) {
    soldOut->SetActive(false);
    buy->GetNode().SetActive(false);
    video->GetNode().SetActive(true);
    video->GetNode().name = "Buy_" + std::to_string(m_index);
    const auto onWatched = [pack = m_pack, card = Ref<EventPackUI>(this), onGiven](bool isWatched) {
        if (!isWatched) return;
        if (card) return card->claimRequested.Raise(pack);
        // The screen has closed during the video, but the player still gets the gifts.
        if (onGiven) onGiven(*pack);
        const Gifts gifts = Draw(pack->GetGifts());
        Rewards::Give(gifts, true, "video_reward", std::to_string(pack->id));
        Popups::ShowGifts(gifts);
    };
    video->Offer(placement, onWatched, [pack = m_pack, isAvailable] { return !isAvailable || isAvailable(*pack); });
}

void EventPackUI::ShowLimit(const std::string& takenCount) {
    Text& left = *GetNode().Find("Left")->Get<Text>();
    left.GetNode().SetActive(!takenCount.empty());
    left.SetText(takenCount);
}

void EventPackUI::Buy() {
    if (m_isFree) claimRequested.Raise(m_pack);
    else GoodsCardUI::Buy();
}

std::vector<EventPackUI*> PackPageUI::Show(Rows<SaleBundleItemData> rows, const LimitedPurchases* taken) {
    std::erase_if(rows, [](const auto& row) { return row->IsSoldForMoney() && !PaymentService::current; });
    if (tab) tab->SetActive(!rows.empty());
    const auto shown = GetCells<EventPackUI>(cards ? *cards : GetNode(), *card, rows.size());
    for (size_t i = 0; i < shown.size(); ++i) {
        shown[i]->ShowPack(int(i), rows[i], pictures.at(i % pictures.size()));
        const bool isForVideo = rows[i]->ItemType() == ItemType::RewardVideo;  // VideoAds counts these
        if (taken && !isForVideo && LimitedPurchases::LimitOf(*rows[i]) > 1)
            shown[i]->ShowLimit(taken->CountText(*rows[i]));
        shown[i]->claimRequested.Set<&PackPageUI::RequestClaim>(this);
    }
    return shown;
}
