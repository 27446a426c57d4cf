#include "halloween_scene.h"

#include "base/types/item_type.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/live_event.h"
#include "halloween_data.h"
#include "player/can_acquire.h"
#include "player/profile.h"
#include "player/shop/purchase_handler.h"

REGISTER_COMPONENT(HalloweenScene)

static const DesignTable<SaleBundleItemData> halloweenPacks("EventDataLoader/halloween_shop");

static HalloweenData& Halloween() { return Profile<HalloweenData>(); }

static const LiveEvent event({.type = HalloweenData::TYPE,
                              .scene = "HalloweenEventScene",
                              .data = []() -> LiveEventData& { return Halloween(); },
                              .countUnclaimed = [] { return Halloween().CountUnclaimed(); },
                              .refresh = [] { Halloween().Refresh(); },
                              .enemyLook = "pumpkin"});

static const PurchaseHandler bundles(ItemType::HalloweenShopBundle,
                                     {.source = "halloween_shop", .canBuy = [](const ShopItemData& row) {
                                          return Halloween().IsOpen() && CanAcquireAll(row);
                                      }});

LiveEventData& HalloweenScene::Data() const { return Halloween(); }

void HalloweenScene::OnCreate() { gifts->tapped.Add<&HalloweenScene::Take>(this); }

void HalloweenScene::Show() {
    gifts->Show(Halloween().days, HalloweenData::Gifts(), Halloween().SecondsLeft());
    packs->Show(halloweenPacks.All());
    ShowBadges({Halloween().CountUnclaimed()});
}

void HalloweenScene::Take(int index) {
    const auto row = HalloweenData::Gifts().at(size_t(index));
    Give(row->GetGifts(), "halloween_daily", std::to_string(row->id),
         [gift = row->id] { return Halloween().days.Take(gift); });
}
