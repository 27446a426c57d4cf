#include "monthly_card_ui.h"

#include "base/payment_service.h"
#include "design/design_table.h"
#include "design/goods/gift_list_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "player/shop/purchase_handler.h"
#include "player/shop/purchases.h"
#include "screens/item_icon.h"
#include "screens/popups.h"
#include "screens/server_time.h"

REGISTER_COMPONENT(MonthlyCardUI)

static MonthlyCards& Cards() { return Profile<MonthlyCards>(); }
static MonthlyCard CardOf(const ShopItemData& row) {
    return row.ItemType() == ItemType::MINI_MONTHLY_CARD ? MonthlyCard::MINI : MonthlyCard::SUPER;
}

// A purchase gives the card's instant gifts and its days.
static Gifts WithDays(const ShopItemData& row) {
    Gifts gifts = row.GetGifts();
    gifts.push_back(std::make_shared<BaseItem>(0, row.cardDays, row.Type()));
    return gifts;
}
static Gifts WithoutDays(Gifts gifts) {
    std::erase_if(gifts, [](const auto& gift) {
        return gift->ItemType() == ItemType::MINI_MONTHLY_CARD || gift->ItemType() == ItemType::SUPER_MONTHLY_CARD;
    });
    return gifts;
}
static bool CanBuyCard(const ShopItemData& row) { return Cards().CanBuy(CardOf(row)); }
static void CountCard(const ShopItemData& row) {
    Cards().SetBought(CardOf(row));
    Cards().SaveSoon();
}
static const ItemIcon icons[] = {{ItemType::MINI_MONTHLY_CARD, "Icons/monthly_card"},
                                 {ItemType::SUPER_MONTHLY_CARD, "Icons/monthly_card"}};
static const PurchaseHandler miniCard(ItemType::MINI_MONTHLY_CARD, {.source = "mini_monthly_card",
                                                                    .gifts = WithDays,
                                                                    .canBuy = CanBuyCard,
                                                                    .onBought = CountCard});
static const PurchaseHandler superCard(ItemType::SUPER_MONTHLY_CARD, {.source = "super_monthly_card",
                                                                      .gifts = WithDays,
                                                                      .canBuy = CanBuyCard,
                                                                      .onBought = CountCard});

static void SetCardTypes(MutableRows<SaleBundleItemData>& offers) {
    for (const auto& offer : offers)
        offer->SetItemType(offer->id == int(MonthlyCard::MINI) ? ItemType::MINI_MONTHLY_CARD
                                                               : ItemType::SUPER_MONTHLY_CARD);
}
static const auto cardOffers = ItemsById<SaleBundleItemData>(RemoveEmpty(&SaleBundleItemData::itemList), SetCardTypes);
static const DesignTable regularOffers("MonthlyCardsDataLoader/monthlyCardsBundle", cardOffers, 2);
static const DesignTable firstOffers("MonthlyCardsDataLoader/monthlyCardsBundleFirstPurchase", cardOffers, 2);
static const DesignTable cardGifts("MonthlyCardsDataLoader/monthlyCards",
                                   ItemsById<GiftListData>(RemoveEmpty(&GiftListData::gifts)), 2);

void MonthlyCardUI::Show() {
    const bool canBuy = Cards().CanBuy(card), canClaim = Cards().CanClaim(card);
    const bool isFirst = canBuy && !Cards().HasBought(card);
    const auto usual = regularOffers[int(card)], offer = (isFirst ? firstOffers : regularOffers)[int(card)];
    const auto daily = cardGifts[int(card)];
    GetNode().SetActive(usual && offer && daily && (!canBuy || PaymentService::current));
    if (!GetNode().IsActiveSelf()) return;

    instantGifts->GetNode().Parent()->SetActive(canBuy);
    instantGifts->SetData(WithoutDays(Purchases::GiftsOf(*offer)));
    dailyGifts->SetData(daily->GetGifts());
    daysLeft->GetNode().SetActive(!canBuy);
    daysLeft->SetText(Phrases::GetText("event/monthly_pack_day_remain", {Cards().DaysLeft(card)}));

    firstPurchaseGo->SetActive(isFirst);
    oldPrice->SetPlainText(usual->GetLocalPrice());
    price->SetPlainText(offer->GetLocalPrice());
    buy->GetNode().SetActive(canBuy);
    claim->GetNode().SetActive(canClaim);
    untilNext->GetNode().Parent()->SetActive(!canBuy && !canClaim);
    untilNext->StartCountdown(Profile<DailyState>().SecondsToNextDay(), untilNext->key.name, "");
}

void MonthlyCardUI::Buy() {
    Purchases::Buy((Cards().HasBought(card) ? regularOffers : firstOffers)[int(card)],
                   Purchases::IfBought(this, [](const Gifts& got) { Popups::ShowGifts(WithoutDays(got)); }));
}

void MonthlyCardUI::Claim() {
    RunWithServerTime(WhileAlive(this, [this] { GiveDailyGifts(); }));
}

void MonthlyCardUI::GiveDailyGifts() {
    const auto daily = cardGifts[int(card)];
    if (!daily || !Cards().CanClaim(card)) return;  // the second tap of a double tap
    Cards().UseDay(card);
    Cards().SaveSoon();
    Profile<DailyState>().SaveSoon();
    const Gifts gifts = Draw(daily->GetGifts());
    Rewards::Give(gifts, true, card == MonthlyCard::MINI ? "mini_monthly_card" : "super_monthly_card");
    Popups::ShowGifts(gifts);
}
