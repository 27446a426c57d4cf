#include "skin_offers.h"

#include "base/content_check.h"
#include "base/payment_service.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/units/hero_skin_data.h"
#include "design/units/hero_tables.h"
#include "features/events/live_event.h"
#include "player/can_acquire.h"
#include "player/shop/purchase_handler.h"

#include <set>

static const auto readOffers = ItemsById<UnlockHeroSkinItemData>(RemoveEmpty(&UnlockHeroSkinItemData::itemList));
// Skins sold for money. Locked ones come only from events.
static const DesignTable moneyOffers("HeroSkinDataLoader/_heroSkinUnlockCSV", readOffers);
static const DesignTable gemOffers("HeroSkinDataLoader/heroSkinShopCSV", readOffers);

std::shared_ptr<const UnlockHeroSkinItemData> SkinOffers::Find(const HeroSkinData& skin) {
    for (const auto& offer : moneyOffers) {
        if (offer->id != skin.id) continue;
        // Without a payment service, the same skins are sold for gems, but not while an event gives them.
        if (PaymentService::current || offer->isLocked || FindOpenEvent(*offer) != EventType::NONE) return offer;
    }
    for (const auto& offer : gemOffers)
        if (offer->id == skin.id) return offer;
    return nullptr;
}

EventType SkinOffers::FindOpenEvent(const UnlockHeroSkinItemData& offer) {
    for (const int event : offer.exclusiveEventType)
        if (LiveEvent::CanOpen(EventType(event))) return EventType(event);
    return EventType::NONE;
}

static bool IsSkinOffer(const ShopItemData& row) {
    const auto isSameOffer = [&row](const auto& offer) {  // after a payment, `row` is a copy with the same productID
        return row.IsSoldForMoney() ? offer->productID == row.productID : offer.get() == &row;
    };
    return std::ranges::any_of(moneyOffers, isSameOffer) || std::ranges::any_of(gemOffers, isSameOffer);
}
static bool IsForSale(const ShopItemData& row) {
    const auto* offer = dynamic_cast<const UnlockHeroSkinItemData*>(&row);
    return offer && !offer->isLocked && CanAcquireAll(*offer);
}
static const PurchaseHandler skinPurchases(ItemType::SaleBundle,
                                           {.source = "buy_skin", .isOwnRow = IsSkinOffer, .canBuy = IsForSale});

static const ContentCheck offers("skin offers", [](ContentCheck::Faults& faults) {
    const DesignTables tables = DesignTables::LoadIgnoringFaults();
    std::set<int> offered;
    for (const auto& offer : gemOffers.RowsIn(tables)) offered.insert(offer->id);
    for (const auto& offer : moneyOffers.RowsIn(tables)) {
        offered.insert(offer->id);
        const std::string location = "HeroSkinDataLoader/_heroSkinUnlockCSV.csv, item_id " + std::to_string(offer->id);
        if (!offer->IsSoldForMoney()) faults.Add(location, "no product_id");
        if (offer->isLocked && offer->exclusiveEventType.empty()) faults.Add(location, "locked, and no event gives it");
        for (const int event : offer->exclusiveEventType)
            if (!LiveEvent::Exists(EventType(event)) || LiveEvent::TitleOf(EventType(event)).empty())
                faults.Add(location, "no event " + std::to_string(event) + " with a title");
    }
    for (const auto& skin : Tables::heroSkins.RowsIn(tables))
        if (skin->skinId != 0 && !offered.contains(skin->id))
            faults.Add("HeroSkinDataLoader/_heroSkinDataCSV.csv, id " + std::to_string(skin->id),
                       "no shop or event offers it");
});
