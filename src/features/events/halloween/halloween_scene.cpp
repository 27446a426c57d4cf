#include "halloween_scene.h"

#include "base/types/item_type.h"
#include "features/daily/day_gift_ui.h"
#include "features/worldmap/hub_hooks.h"
#include "halloween_data.h"
#include "player/base_user.h"
#include "player/data_utils.h"
#include "player/purchase_table.h"
#include "player/reward_utils.h"
#include "screens/cells.h"
#include "screens/pop_up_utils.h"

REGISTER_COMPONENT(HalloweenScene)

static HalloweenData& Halloween() { return Profile<HalloweenData>(); }

static const HubHooks::Day day(100, [] { Halloween().Follow(), Halloween().CountDay(); });
static const HubHooks::Button button(100, HubHooks::LEFT, "WorldMap/Event_29", [] { return Halloween().IsOpen(); });
static const HubHooks::Badge badge(100, BadgeType::Halloween, [] { return Halloween().CountWaiting(); });

static const PurchaseTable bundles(ItemType::HalloweenShopBundle,
                                   {.source = "halloween_shop", .canBuy = [](const ShopItemData& row) {
                                        return Halloween().IsOpen() && DataUtils::CanBuyBundle(row);
                                    }});

LiveEventData& HalloweenScene::Data() const { return Halloween(); }

void HalloweenScene::OnCreate() {
    untilNext->onFinished.Add<&HalloweenScene::BeginDay>(this);
    packs->Changed.Add<&HalloweenScene::Refresh>(this);
}

void HalloweenScene::Show() {
    ShowDays();
    packs->Show(LocalDataType::HALLOWEEN_SHOP);
}

void HalloweenScene::ShowDays() {
    const HalloweenData& data = Halloween();
    const auto gifts = HalloweenData::Gifts();
    const auto cells = Cells<DayGiftUI>(*days, *dayCell, gifts.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        const int gift = gifts[i]->Id;
        cells[i]->Show(int(i) + 1, *gifts[i]->GetRawItemsData().at(0),
                       data.IsTaken(gift)   ? DayGiftUI::TAKEN
                       : data.CanTake(gift) ? DayGiftUI::READY
                                            : DayGiftUI::COMING);
        cells[i]->Wanted.Set<&HalloweenScene::Take>(this);
    }
    // After the event no day begins any more: a clock at zero would ask for it again at once.
    const int64_t left = data.SecondsToNextDay();
    if (left > 0) untilNext->SetTimeRemain(left, "event/next_reward_in", "");
}

void HalloweenScene::BeginDay() {
    Halloween().CountDay();
    ShowDays();
}

void HalloweenScene::Take(int day) {
    const auto row = HalloweenData::Gifts().at(size_t(day - 1));
    const int gift = row->Id;
    if (!Halloween().CanTake(gift)) return;
    RewardUtils::CheckGifts(row->GetGifts(), WhileAlive(this, [this, gift](bool isComplete, const Gifts& given) {
                                if (!isComplete || !Halloween().CanTake(gift)) return;
                                Halloween().Take(gift);
                                RewardUtils::AddData(given, true, "halloween_daily", std::to_string(gift));
                                PopUpUtils::ShowGiftPopup(given);
                                Refresh();
                            }));
}
