#include "goods_card_ui.h"

#include "base/payment_service.h"
#include "base/types/item_type.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "player/ads_data.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/shop/purchases.h"
#include "player/shop/purple_towers.h"
#include "purple_tower_scene.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/price_on_button.h"
#include "screens/rewards/reward_texts.h"
#include "screens/rising_text.h"
#include "screens/screen_stack.h"

#include <cmath>

REGISTER_COMPONENT(GoodsCardUI)

// What a tab gives for a video. In the tab's table this is the row without a price.
struct VideoOffer {
    AdsPlacementType placement;
    ItemType type;
    const char* source;
    const char* amount = nullptr;  // name of the remote value; null: use the row's quantity
};
static const std::map<ShopTab, VideoOffer> videoOffers{
    {ShopTab::GEMS, {AdsPlacementType::SHOP_GEM, ItemType::Gem, "shop_gem", "reward_ad_gem_daily_quantity"}},
    {ShopTab::CRYSTALS,
     {AdsPlacementType::SHOP_CRYSTAL, ItemType::Crystal, "shop_crystal", "reward_ad_crystal_daily_quantity"}},
    {ShopTab::ANCIENT_COINS, {AdsPlacementType::ANCIENT_COIN, ItemType::ANCIENT_COIN, "shop_ancient"}}};

static const VideoOffer* FindVideoOffer(ShopTab tab, const ShopItemData& row) {
    const auto offer = videoOffers.find(tab);
    return offer != videoOffers.end() && row.IsFree() ? &offer->second : nullptr;
}
static BaseItem GiftFor(const VideoOffer& offer, const ShopItemData& row) {
    if (offer.amount) return {0, RemoteValues::Instance().GetIntValue(offer.amount), int(offer.type)};
    const Gifts gifts = row.GetGifts();
    return {0, gifts.empty() ? row.quantity : gifts[0]->quantity, int(offer.type)};
}

static Gifts ShownGifts(ShopTab tab, const ShopItemData& row) {
    const VideoOffer* offer = FindVideoOffer(tab, row);
    return offer ? Gifts{GiftFor(*offer, row).Clone()} : Purchases::GiftsOf(row);
}

// Returns the first hero in a pack, or null. The card shows the hero as the pack's picture.
static std::shared_ptr<BaseItem> FindHeroGift(const ShopItemData& row) {
    if (!dynamic_cast<const SaleBundleItemData*>(&row)) return nullptr;
    for (const auto& gift : row.GetGifts())
        if (gift->ItemType() == ItemType::Hero) return gift;
    return nullptr;
}

void GoodsCardUI::Show(ShopTab tab, const std::shared_ptr<const ShopItemData>& row) {
    m_tab = tab;
    m_row = row;
    GetNode().name = "Item_" + std::to_string(row->id);
    const VideoOffer* offer = FindVideoOffer(tab, *row);
    // Players who have removed ads get the gift without the video that the offer's name speaks of.
    if (offer && Profile<AdsData>().HasRemovedAds()) title->SetText(Phrases::GetItemName(GiftFor(*offer, *row), false));
    else title->SetText(NameOf(tab, *row));
    ShowGoods();
    if (tab == ShopTab::TOWERS) ShowTower();
    else ShowPrice();
}

void GoodsCardUI::ShowGoods() {
    const ShopItemData& row = *m_row;
    if (m_tab == ShopTab::ITEMS) image->sprite = PictureNames::GetIcon(ItemType::Power, row.id);
    else if (m_tab == ShopTab::TOWERS) image->sprite = PictureNames::GetIcon(ItemType::UnlockTowerPurple, row.id);
    else if (const auto hero = FindHeroGift(row)) image->sprite = PictureNames::HeroLargeIcon(hero->id);
    else if (const VideoOffer* offer = FindVideoOffer(m_tab, row);
             offer && m_tab != ShopTab::ANCIENT_COINS && Profile<AdsData>().HasRemovedAds())
        image->sprite = PictureNames::GetIcon(offer->type);  // the row's picture shows a film
    else if (const std::string shown = "UI/shop/shop_image_" + std::to_string(row.imageId);
             Ui::Get().pictures.Has(shown))
        image->sprite = shown;
    if (details) details->ShowKey("shop/item_details" + std::to_string(row.id));
    if (ownedText) {
        const Progress& progress = Profile<Progress>();
        const bool isLocked = row.id == int(PowerType::LandMine) && !progress.isLandMineUnlocked;
        const int count = progress.powerItems.at(size_t(row.id)).quantity;
        std::string text = Phrases::GetText("shop/in_bag", {count});
        if (isLocked)  // "Unlock" explains the high first price; the player may still have land mines from gifts
            text = Phrases::GetText("button/btn_unlock") + (count > 0 ? " · " + text : "");
        ownedText->SetText(text);
    }
    if (m_tab == ShopTab::ANCIENT_COINS) amountGo->SetActive(!FindHeroGift(row));  // a hero needs no quantity
    const Gifts all = ShownGifts(m_tab, row);
    ShowBonus(all);
    if (gifts) gifts->SetData(Rewards::WithoutVipPoints(all));  // VIP points are shown beside the price
    if (!amountGo || !amountGo->IsActiveSelf() || all.empty()) return;
    quantity->SetPlainText(std::to_string(CountItems(*all[0])));
    if (amountIcon && amountIcon->GetNode().IsActiveSelf())
        amountIcon->sprite = PictureNames::GetIcon(all[0]->ItemType(), all[0]->id);
}

void GoodsCardUI::ShowBonus(const Gifts& all) {
    const auto* bundle = dynamic_cast<const CustomBundleItemData*>(m_row.get());
    const bool isMore =
        m_tab == ShopTab::CRYSTALS && !FindVideoOffer(m_tab, *m_row) && all[0]->quantity > m_row->quantity;
    int percent = bundle ? bundle->profit : 0;
    if (isMore) percent = int(std::lround(all[0]->quantity * 100. / m_row->quantity)) - 100;
    if (bonusText) {
        bonusText->GetNode().Parent()->SetActive(percent > 0);
        bonusText->SetText(Phrases::GetText("shop/Profit") + " " + Phrases::Percent(percent));
    }
    if (!baseQuantity) return;
    baseQuantity->GetNode().SetActive(isMore);
    baseQuantity->SetPlainText(std::to_string(m_row->quantity));
}

// Returns the text of a pack's conditions, or "" if they are met.
static std::string UnmetConditions(const ShopItemData& row) {
    const auto* pack = dynamic_cast<const SaleBundleItemData*>(&row);
    return pack && !pack->HasMetConditions() ? pack->GetAllConditionDetails() : "";
}

void GoodsCardUI::ShowPrice() {
    const ShopItemData& row = *m_row;
    const VideoOffer* offer = FindVideoOffer(m_tab, row);
    const std::string missing = UnmetConditions(row);
    const bool canBuy = offer || Purchases::CanBuy(row);
    const int64_t wait = canBuy ? 0 : SecondsToNewGoods(m_tab);
    if (video) video->GetNode().SetActive(offer);
    buy->GetNode().SetActive(!offer && missing.empty());
    buy->interactable = canBuy;
    if (condition) {
        condition->GetNode().Parent()->SetActive(!missing.empty());
        condition->SetText(missing);
    }
    if (soldOut) soldOut->SetActive(!canBuy && wait == 0 && missing.empty());
    ShowVipPointsAndOldPrice();
    if (offer) OfferVideo(offer->placement, GiftFor(*offer, row), offer->source);
    else if (wait > 0) PriceOnButton::ShowWaitTime(buy->GetNode(), wait);
    else PriceOnButton::Show(buy->GetNode(), row);
}

void GoodsCardUI::ShowVipPointsAndOldPrice() {
    if (vipPoints) {
        const int points = m_row->IsSoldForMoney() ? int(m_row->vipPoint) : 0;
        vipPoints->GetNode().Parent()->SetActive(points > 0);
        vipPoints->SetPlainText(std::to_string(points));
    }
    if (!oldPrice) return;
    oldPrice->GetNode().SetActive(m_row->previousPrice > 0);
    oldPrice->SetPlainText(m_row->GetPreviousLocalPrice());
}

void GoodsCardUI::OfferVideo(AdsPlacementType placement, const BaseItem& gift, const char* source) {
    const bool isWeekly = placement == AdsPlacementType::ANCIENT_COIN;
    const auto give = [isWeekly, gift, source](bool isWatched) {
        if (!isWatched) return;
        if (isWeekly) Profile<AdsData>().SetAncientCoinWatched();
        Rewards::Give(gift, true, source);
        Popups::ShowGifts(gift);
    };
    video->Offer(placement, give, [isWeekly] { return !isWeekly || Profile<AdsData>().CanWatchAncientCoinAd(); });
    video->ShowRemaining(isWeekly ? Profile<AdsData>().SecondsToAncientCoinAd() : 0);
}

void GoodsCardUI::ShowTower() {
    const bool isReleased = m_row->unlockPrice < 1, isOwned = Profile<PurpleTowers>().Has(TowerType(m_row->id));
    const bool isForSale = isReleased && !isOwned;
    Node& earn = *GetNode().Find("Earn");
    earn.SetActive(isForSale);
    earn.Find("Price")->Get<Text>()->SetPlainText(std::to_string(m_row->currencyPrice));
    GetNode().Find("Explain")->SetActive(isReleased);
    GetNode().Find("Rays")->SetActive(isReleased);
    GetNode().Find("Owned")->SetActive(!isForSale);
    GetNode().Find("Owned")->Get<Text>()->ShowKey(isReleased ? "shop/owned" : "default/coming_soon");
    buy->GetNode().SetActive(isForSale && PaymentService::current);
    buy->GetNode().Find("Label")->Get<Text>()->SetPlainText(m_row->GetLocalPrice());
    GetNode().Find("Notes")->SetActive(buy->GetNode().IsActiveSelf());
    ShowVipPointsAndOldPrice();
}

// Single things rise as words, so that the player can buy the next one at once. Packs open a window.
void GoodsCardUI::ShowReceived(const Gifts& received) {
    static constexpr ShopTab singleThings[] = {ShopTab::GEMS, ShopTab::CRYSTALS, ShopTab::ITEMS, ShopTab::TOWERS};
    if (!std::ranges::count(singleThings, m_tab)) return Popups::ShowGifts(received);
    std::vector<std::string> lines;
    for (const auto& gift : received)
        lines.push_back(gift->ItemType() == ItemType::UnlockTowerPurple
                            ? Phrases::GetText("worldmap/unlock") + " " +
                                  Phrases::GetText("tower/tower_name_" + std::to_string(gift->id) + "_5")
                            : Phrases::GetItemName(*gift, true));
    RisingText::Instance().ShowGiftText(lines);
}

void GoodsCardUI::Buy() {
    if (dynamic_cast<const SaleBundleSpecialItemData*>(m_row.get()))  // the player first chooses the pack's heroes
        return ScreenStack::Instance().PopUp("ShopSalebundleSpecialScene");
    if (m_tab != ShopTab::ANCIENT_COINS) return Pay(m_row);
    if (!Profile<Money>().RequireBalance(Purchases::PriceOf(*m_row), true, {}, "shop_ancient")) return;
    ScreenStack::Instance().PopUp(  // ancient coins are rare, so ask first
        PurchaseQuestion{
            NameOf(m_tab, *m_row) + "\n" +
                Phrases::GetText(FindHeroGift(*m_row) ? "popup/require_unlock_hero" : "popup/require_buy_item"),
            {Purchases::PriceOf(*m_row).Clone()},
            WhileAlive(this, [this, row = m_row](bool isYes) {
                if (isYes) Pay(row);
            })});
}

void GoodsCardUI::Pay(const std::shared_ptr<const ShopItemData>& row) {
    Purchases::Buy(row, Purchases::IfBought(this, [this](const Gifts& received) { ShowReceived(received); }));
}

void GoodsCardUI::Explain() {
    if (m_tab == ShopTab::TOWERS) ScreenStack::Instance().PopUp(PurpleTowerParams{TowerType(m_row->id)});
    else RewardTexts::ShowDetails(*ShownGifts(m_tab, *m_row).at(0));
}

// Requires enough stars, but does not spend them.
void GoodsCardUI::ClaimTower() {
    if (Profile<PurpleTowers>().Has(TowerType(m_row->id)) || Profile<Money>().HellStars() < m_row->currencyPrice)
        return Popups::Notify(Phrases::GetText("shop/notice_unlock_purple_tower"));
    const BaseItem tower = m_row->GetGiftItem();
    Rewards::Give(tower, true, "shop_unlock_tower", std::to_string(m_row->id));
    ShowReceived({tower.Clone()});
}
