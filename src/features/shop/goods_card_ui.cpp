#include "goods_card_ui.h"

#include "base/store.h"
#include "base/types/item_type.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "player/ads_data.h"
#include "player/base_user.h"
#include "player/money.h"
#include "player/rewards.h"
#include "player/shop/purchases.h"
#include "player/shop/violet_towers.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/price_on_button.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(GoodsCardUI)

// What a tab gives for a video: a row of it looks like goods without a price.
struct VideoOffer {
    AdsPlacementType place;
    ItemType type;
    const char* source;
};
static const std::map<ShopTab, VideoOffer> videoOffers{
    {ShopTab::GEMS, {AdsPlacementType::SHOP_GEM, ItemType::Gem, "shop_gem"}},
    {ShopTab::CRYSTALS, {AdsPlacementType::SHOP_CRYSTAL, ItemType::Crystal, "shop_crystal"}},
    {ShopTab::ANCIENT_COINS, {AdsPlacementType::ANCIENT_COIN, ItemType::ANCIENT_COIN, "shop_ancient"}}};

static const VideoOffer* VideoFor(ShopTab tab, const ShopItemData& row) {
    const auto offer = videoOffers.find(tab);
    return offer != videoOffers.end() && row.CanBuyFree() ? &offer->second : nullptr;
}
static BaseItem GiftFor(const VideoOffer& offer, const ShopItemData& row) {
    const Gifts gifts = row.GetGifts();
    return {0, gifts.empty() ? row.quantity : gifts[0]->quantity, int(offer.type)};
}

static Gifts Inside(ShopTab tab, const ShopItemData& row) {
    const VideoOffer* offer = VideoFor(tab, row);
    return offer ? Gifts{GiftFor(*offer, row).Clone()} : Purchases::GiftsOf(row);
}

// Whoever joins with a pack is its picture.
static std::shared_ptr<BaseItem> HeroIn(const ShopItemData& row) {
    if (!dynamic_cast<const SaleBundleItemData*>(&row)) return nullptr;
    for (const auto& gift : row.GetGifts())
        if (gift->ItemType() == ItemType::Hero) return gift;
    return nullptr;
}

void GoodsCardUI::Show(ShopTab tab, const std::shared_ptr<const ShopItemData>& row) {
    m_tab = tab, m_row = row;
    GetNode().name = "Item_" + std::to_string(row->id);
    title->Write(NameOf(tab, *row));
    ShowGoods();
    if (tab == ShopTab::TOWERS) ShowTower();
    else ShowPrice();
}

void GoodsCardUI::ShowGoods() {
    const ShopItemData& row = *m_row;
    if (m_tab == ShopTab::ITEMS) image->sprite = PictureNames::GetIcon(ItemType::Power, row.id);
    else if (m_tab == ShopTab::TOWERS) image->sprite = PictureNames::GuideTowerIcon(row.id, 3, 2);
    else if (const auto hero = HeroIn(row)) image->sprite = PictureNames::HeroLargeIcon(hero->id);
    else if (const std::string shown = "UI/shop/shop_image_" + std::to_string(row.imageId);
             Ui::Get().pictures.Has(shown))
        image->sprite = shown;
    if (details) details->Show("shop/item_details" + std::to_string(row.id));
    const Gifts all = Inside(m_tab, row);
    if (gifts) gifts->SetData(Rewards::RemoveVipItem(all));  // favour stands beside the price
    if (!amount || !amount->IsActiveSelf() || all.empty()) return;
    quantity->WritePlain(std::to_string(CountThings(*all[0])));
    if (amountIcon && amountIcon->GetNode().IsActiveSelf())
        amountIcon->sprite = PictureNames::GetIcon(all[0]->ItemType(), all[0]->id);
}

void GoodsCardUI::ShowPrice() {
    const ShopItemData& row = *m_row;
    const VideoOffer* offer = VideoFor(m_tab, row);
    const bool isVideo = offer, canBuy = isVideo || Purchases::CanBuy(row);
    if (video) video->GetNode().SetActive(isVideo);
    buy->GetNode().SetActive(!isVideo);
    if (soldOut) soldOut->SetActive(!canBuy);
    buy->interactable = canBuy;
    if (favour) {
        const int points = row.CanBuyIAP() ? int(row.vipPoint) : 0;
        favour->GetNode().Parent()->SetActive(points > 0);
        favour->WritePlain(std::to_string(points));
    }
    if (isVideo) return OfferVideo(offer->place, GiftFor(*offer, row), offer->source);
    PriceOnButton::Show(buy->GetNode(), row);
    if (!oldPrice) return;
    oldPrice->GetNode().SetActive(row.pricePrevious > 0);
    oldPrice->WritePlain(row.GetPreviousLocalPrice());
}

void GoodsCardUI::OfferVideo(AdsPlacementType place, const BaseItem& gift, const char* source) {
    video->Offer(place, WhileAlive(this, [this, place, gift, source](bool isWatched) {
                     if (!isWatched) return;
                     if (place == AdsPlacementType::ANCIENT_COIN) Profile<AdsData>().WatchAncientCoinAds();
                     Give({gift.Clone()}, source);
                 }));
    if (place == AdsPlacementType::ANCIENT_COIN) video->interactable &= Profile<AdsData>().CanWatchAdsAncientCoin();
}

void GoodsCardUI::ShowTower() {
    const bool isOwned = Profile<VioletTowers>().Has(TowerType(m_row->id));
    Node& earn = *GetNode().Find("Earn");
    earn.SetActive(!isOwned);
    earn.Find("Price")->Get<Text>()->WritePlain(std::to_string(m_row->itemBuyQuantity));
    earn.Get<Button>()->interactable = Profile<Money>().HellStar() >= m_row->itemBuyQuantity;
    GetNode().Find("Owned")->SetActive(isOwned);
    buy->GetNode().SetActive(!isOwned && Store::current);
    buy->GetNode().Find("Label")->Get<Text>()->WritePlain(m_row->GetLocalPrice());
}

void GoodsCardUI::Give(const Gifts& given, const char* source) {
    Rewards::AddData(given, true, source);
    Popups::ShowGifts(given);
    changed.Raise();
}

void GoodsCardUI::Buy() {
    if (dynamic_cast<const SaleBundleSpecialItemData*>(m_row.get()))  // its heroes are chosen first
        return ScreenStack::Instance().PopUp("ShopSalebundleSpecialScene",
                                             WhileAlive(this, [this] { changed.Raise(); }));
    if (!HeroIn(*m_row) || m_row->CanBuyIAP()) return Pay();
    ScreenStack::Instance().PopUp(DealQuestion{Phrases::GetText("popup/require_unlock_hero"),  // his coins took weeks
                                               {Purchases::PriceOf(*m_row).Clone()},
                                               WhileAlive(this, [this](bool isYes) {
                                                   if (isYes) Pay();
                                               })});
}

void GoodsCardUI::Pay() {
    Purchases::Buy(m_row, WhileAlive(this, [this](bool isBought, const Gifts& got) {
                       if (!isBought) return;
                       Popups::ShowGifts(got);
                       changed.Raise();
                   }));
}

void GoodsCardUI::Explain() { Popups::Explain(Phrases::GetText("shop/shop_tower_description"), NameOf(m_tab, *m_row)); }

// The stars stay with him.
void GoodsCardUI::Earn() {
    if (Profile<VioletTowers>().Has(TowerType(m_row->id)) || Profile<Money>().HellStar() < m_row->itemBuyQuantity)
        return Popups::Tell(Phrases::GetText("shop/notice_unlock_purple_tower"));
    Give({m_row->GetGiftItem().Clone()}, "shop_unlock_tower");
}
