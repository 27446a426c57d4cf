#include "pack_page_ui.h"

#include "base/store.h"
#include "design/goods/hero_skin_items.h"
#include "design/texts/phrases.h"
#include "live_event_data.h"
#include "player/rewards.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/time_remain_ui.h"

REGISTER_COMPONENT(EventPackUI)
REGISTER_COMPONENT(PackPageUI)

void EventPackUI::ShowPack(int place, const Pack& row, const std::string& picture) {
    m_pack = row, m_place = place, m_isGift = false;
    Show(ShopTab::PACKS, row);
    const Gifts all = row->GetGifts();
    const auto clothes = std::ranges::find_if(all, [](const auto& gift) { return IsHeroSkin(gift->ItemType()); });
    image->sprite = clothes == all.end()
                        ? picture
                        : PictureNames::HeroLargeIcon(int(HeroOfSkin((*clothes)->ItemType())), (*clothes)->id);
    buy->GetNode().name = "Buy_" + std::to_string(place);
    soldOut->Find("Words")->Get<Text>()->Write(Phrases::GetButtonNameReceived(all));

    GetNode().Find("Left")->SetActive(false);
    saleOff->GetNode().Parent()->SetActive(row->pricePrevious > row->price);
    saleOff->Write(Phrases::GetText("event/sale_off", {row->GetSaleOffPercentDisplay()}));
}

void EventPackUI::OfferForNothing(bool isThere) {
    m_isGift = true;
    buy->interactable = isThere;
    soldOut->SetActive(!isThere);
}

void EventPackUI::OfferForNothing(const LimitedPurchases& taken, const LiveEventData& event) {
    const int64_t wait = taken.SecondsToNext(*m_pack);
    if (wait > 0 && event.Outlasts(wait)) OfferGift(wait);
    else OfferForNothing(taken.CanTake(*m_pack));
}

void EventPackUI::OfferGift(int64_t secondsLeft) {
    OfferForNothing(secondsLeft < 1);
    soldOut->SetActive(false);
    oldPrice->GetNode().SetActive(false), favour->GetNode().Parent()->SetActive(false);  // nobody pays for it now
    saleOff->GetNode().Parent()->SetActive(false);
    Node& label = *buy->GetNode().Find("Label");
    if (secondsLeft > 0) label.Get<TimeRemainUI>()->SetTimeRemain(secondsLeft, "", "button/btnclaim");
    else label.Get<Text>()->Show("button/btnclaim");
}

void EventPackUI::OfferForVideo(AdsPlacementType place, bool (*isThere)(const ShopItemData&),
                                void (*count)(const ShopItemData&)) {
    soldOut->SetActive(false);
    buy->GetNode().SetActive(false), video->GetNode().SetActive(true);
    video->GetNode().name = "Buy_" + std::to_string(m_place);
    const auto watched = [pack = m_pack, card = Ref<EventPackUI>(this), count](bool isWatched) {
        if (!isWatched) return;
        if (card) return card->earned.Raise(pack);
        // He has left meanwhile, or the event has ended.
        if (count) count(*pack);
        const Gifts gifts = Draw(pack->GetGifts());
        Rewards::AddData(gifts, true, "video_reward", std::to_string(pack->id));
        Popups::ShowGifts(gifts);
    };
    video->Offer(place, watched, [pack = m_pack, isThere] { return !isThere || isThere(*pack); });
}

void EventPackUI::ShowCount(const std::string& count) {
    Text& left = *GetNode().Find("Left")->Get<Text>();
    left.GetNode().SetActive(!count.empty());
    left.Write(Phrases::GetText("worldmap/limit_format_name", {count}));
}

void EventPackUI::Buy() {
    if (m_isGift) earned.Raise(m_pack);
    else GoodsCardUI::Buy();
}

std::vector<EventPackUI*> PackPageUI::Show(Rows<SaleBundleItemData> rows) {
    std::erase_if(rows, [](const auto& row) { return row->CanBuyIAP() && !Store::current; });
    if (tab) tab->SetActive(!rows.empty());
    const auto shown = Cells<EventPackUI>(cards ? *cards : GetNode(), *card, rows.size());
    for (size_t i = 0; i < shown.size(); ++i) {
        shown[i]->ShowPack(int(i), rows[i], pictures.at(i % pictures.size()));
        shown[i]->earned.Set<&PackPageUI::TellEarned>(this);
    }
    return shown;
}
