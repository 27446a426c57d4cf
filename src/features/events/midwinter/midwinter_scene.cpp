#include "midwinter_scene.h"

#include "base/game_clock.h"
#include "base/types/item_type.h"
#include "features/events/event_packs.h"
#include "features/events/live_event.h"
#include "features/worldmap/hub_hooks.h"
#include "midwinter_data.h"
#include "player/profile.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(MidwinterScene)
REGISTER_COMPONENT(MidwinterExchangeScene)

static MidwinterData& Midwinter() { return Profile<MidwinterData>(); }
static int CountQuests() {
    return MidwinterData::Quests().CountCanReceive() + MidwinterData::Steps().CountCanReceive();
}
static int CountPossible() { return int(std::ranges::count_if(Midwinter().Offers(), &ExchangeOffer::IsPossible)); }

static const LiveEvent event({.type = MidwinterData::TYPE,
                              .scene = "MerryChristmasEventScene",
                              .data = []() -> LiveEventData& { return Midwinter(); },
                              .count = CountQuests,
                              .refresh = [] { Midwinter().Refresh(); },
                              .look = "cap"});
static const HubHooks::Badge offers(BadgeType::EventExChangeSnowFlakes, [] { return CountPossible(); });

static const PurchaseTable packs(ItemType::ChristmasBundle, EventPacks<MidwinterData>("christmas_event"));
static const PurchaseTable clothes(ItemType::CHRISTMAS_SKIN_BUNDLE, EventPacks<MidwinterData>("christmas_event"));

LiveEventData& MidwinterScene::Data() const { return Midwinter(); }

void MidwinterScene::Show() {
    quests->Show(MidwinterData::Quests(), MidwinterData::Steps());
    packs->Show(MidwinterData::OtherPacks());
    clothes->Show(MidwinterData::Clothes());
    ShowBalance(Midwinter().snowflakes);
    ShowNews({CountQuests()});
    const bool hasQuests = Midwinter().HasQuests();
    lastDay->SetActive(!hasQuests);
    untilNext->GetNode().Parent()->SetActive(hasQuests);
    const int64_t midnight = Midwinter().SecondsToNextDay() + 1;
    const bool isLast = !Midwinter().Outlasts(midnight + GameClock::DayLength());
    if (hasQuests) untilNext->SetTimeRemain(midnight, isLast ? "event/time_left" : "event/reset_left_format", "");
}

void MidwinterScene::OpenExchange() { ScreenStack::Instance().PopUp("ChristmasEventExchangeScene"); }

LiveEventData& MidwinterExchangeScene::Data() const { return Midwinter(); }

void MidwinterExchangeScene::OnCreate() { offers->swapped.Add<&MidwinterExchangeScene::Count>(this); }

void MidwinterExchangeScene::Show() {
    offers->Show(Midwinter().Offers());
    ShowBalance(Midwinter().snowflakes);
}

void MidwinterExchangeScene::Count(int offer) { Midwinter().CountSwap(offer); }
