#include "hearts_day_scene.h"

#include "base/types/item_type.h"
#include "features/events/event_packs.h"
#include "features/events/live_event.h"
#include "features/events/pack_page_ui.h"
#include "features/events/sign_in_page_ui.h"
#include "features/quests/kept_gifts.h"
#include "hearts_day_data.h"
#include "player/grant_table.h"
#include "player/money.h"
#include "screens/item_icon.h"

REGISTER_COMPONENT(HeartsDayScene)

static HeartsDayData& HeartsDay() { return Profile<HeartsDayData>(); }

static const LiveEvent event({.type = HeartsDayData::TYPE,
                              .scene = "Valentines",
                              .data = []() -> LiveEventData& { return HeartsDay(); },
                              .count = [] { return HeartsDay().CountWaiting(); },
                              .refresh = [] { HeartsDay().Follow(), HeartsDay().CountDay(); }});

static const ItemIcon heart(ItemType::VALENTINES_HEART, "Icons/items/heart");
static const GrantTable hearts(ItemType::VALENTINES_HEART, [](const Grant& grant) {
    HeartsDay().hearts += grant.item.quantity;
    grant.Log(), grant.Save(HeartsDay());
});
static const KeptGifts::OnlyWhile fade(ItemType::VALENTINES_HEART, [] { return HeartsDay().IsOpen(); });
[[maybe_unused]] static const bool balance = Money::RegisterBalance(
    ItemType::VALENTINES_HEART, [] { return HeartsDay().IsOpen() ? float(HeartsDay().hearts) : 0; });

// Both packs have names of their own in the statistics.
static PurchaseTable::Kind DarkPack() {
    PurchaseTable::Kind kind = EventPacks<HeartsDayData>("valentine_dark_love");
    kind.sells = [](const ShopItemData& row) {
        const auto pack = EventPacks<HeartsDayData>::Find(row);
        return pack && pack == HeartsDayData::Packs().front();
    };
    return kind;
}
static const PurchaseTable packs[] = {{ItemType::SaleBundle, DarkPack()},
                                      {ItemType::SaleBundle, EventPacks<HeartsDayData>("valentine_demon_angel")}};

LiveEventData& HeartsDayScene::Data() const { return HeartsDay(); }

void HeartsDayScene::OnCreate() {
    gifts->wanted.Add<&HeartsDayScene::Take>(this);
    offers->swapped.Add<&HeartsDayScene::CountSwap>(this);
}

void HeartsDayScene::Show() {
    ShowBalance(HeartsDay().hearts);
    gifts->Show(HeartsDay().days, HeartsDayData::Gifts(), HeartsDay().SecondsLeft());
    offers->Show(HeartsDay().Offers());
    packs->Show(HeartsDayData::Packs());
    ShowNews({HeartsDay().CountWaiting()});
}

void HeartsDayScene::Take(int place) {
    const auto row = HeartsDayData::Gifts().at(size_t(place));
    Give(row->GetGifts(), "valentine_daily", "",
         [gift = row->id] { return HeartsDay().IsOpen() && HeartsDay().days.Take(gift); });
}

void HeartsDayScene::CountSwap(int offer) { HeartsDay().CountSwap(offer); }
