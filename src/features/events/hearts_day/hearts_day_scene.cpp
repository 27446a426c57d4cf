#include "hearts_day_scene.h"

#include "base/types/item_type.h"
#include "features/events/event_packs.h"
#include "features/events/live_event.h"
#include "features/events/pack_page_ui.h"
#include "features/events/sign_in_page_ui.h"
#include "features/quests/unclaimed_gifts.h"
#include "hearts_day_data.h"
#include "player/grant_handler.h"
#include "player/money.h"
#include "screens/item_icon.h"

REGISTER_COMPONENT(HeartsDayScene)

static HeartsDayData& HeartsDay() { return Profile<HeartsDayData>(); }

static const LiveEvent event({.type = HeartsDayData::TYPE,
                              .scene = "Valentines",
                              .data = []() -> LiveEventData& { return HeartsDay(); },
                              .countUnclaimed = [] { return HeartsDay().CountUnclaimed(); },
                              .refresh = [] { HeartsDay().Refresh(); }});

static const ItemIcon heart(ItemType::VALENTINES_HEART, "Icons/items/heart");
static const GrantHandler hearts(ItemType::VALENTINES_HEART, [](const Grant& grant) {
    HeartsDay().hearts += grant.item.quantity;
    grant.LogAndSave(HeartsDay());
});
static const UnclaimedGifts::ExpiringItem expiry(ItemType::VALENTINES_HEART, [] { return HeartsDay().IsRunning(); });
[[maybe_unused]] static const bool balance = Money::RegisterBalance(
    ItemType::VALENTINES_HEART, [] { return HeartsDay().IsOpen() ? float(HeartsDay().hearts) : 0; });

// The packs have different names in analytics.
static PurchaseHandler::Rules DarkPack() {
    PurchaseHandler::Rules rules = EventPacks<HeartsDayData>("valentine_dark_love");
    rules.isOwnRow = [](const ShopItemData& row) {
        const auto pack = EventPacks<HeartsDayData>::Find(row);
        return pack && pack == HeartsDayData::Packs().front();
    };
    return rules;
}
static const PurchaseHandler packs[] = {{ItemType::SaleBundle, DarkPack()},
                                        {ItemType::SaleBundle, EventPacks<HeartsDayData>("valentine_demon_angel")},
                                        {ItemType::VALENTINES_HEART, EventPacks<HeartsDayData>("valentine_shop")}};

LiveEventData& HeartsDayScene::Data() const { return HeartsDay(); }

void HeartsDayScene::OnCreate() {
    gifts->tapped.Add<&HeartsDayScene::Take>(this);
    offers->exchanged.Add<&HeartsDayScene::OnExchanged>(this);
}

void HeartsDayScene::Show() {
    ShowBalance(HeartsDay().hearts);
    gifts->Show(HeartsDay().days, HeartsDayData::Gifts(), HeartsDay().SecondsLeft());
    offers->Show(HeartsDay().Offers());
    packs->Show(HeartsDayData::Packs(), &HeartsDay().packs);
    ShowBadges({HeartsDay().CountUnclaimed()});
}

void HeartsDayScene::Take(int index) {
    const auto row = HeartsDayData::Gifts().at(size_t(index));
    Give(row->GetGifts(), "valentine_daily", "",
         [gift = row->id] { return HeartsDay().IsOpen() && HeartsDay().days.Take(gift); });
}

void HeartsDayScene::OnExchanged(int offer) { HeartsDay().AddExchange(offer); }
