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
    return MidwinterData::Quests().CountUnclaimed() + MidwinterData::MilestoneQuests().CountUnclaimed();
}
static int CountPossibleExchanges() {
    return int(std::ranges::count_if(Midwinter().Offers(), &ExchangeOffer::CanExchange));
}

static const LiveEvent event({.type = MidwinterData::TYPE,
                              .scene = "MerryChristmasEventScene",
                              .data = []() -> LiveEventData& { return Midwinter(); },
                              .countUnclaimed = CountQuests,
                              .refresh = [] { Midwinter().Refresh(); },
                              .enemyLook = "cap"});
static const HubHooks::Badge offers(BadgeType::EventExChangeSnowFlakes, [] { return CountPossibleExchanges(); });

static const PurchaseHandler packs(ItemType::ChristmasBundle, EventPacks<MidwinterData>("christmas_event"));
static const PurchaseHandler skinPacks(ItemType::CHRISTMAS_SKIN_BUNDLE, EventPacks<MidwinterData>("christmas_event"));

LiveEventData& MidwinterScene::Data() const { return Midwinter(); }

void MidwinterScene::Show() {
    quests->Show(MidwinterData::Quests(), MidwinterData::MilestoneQuests());
    packs->Show(MidwinterData::ItemPacks(), &Midwinter().packs);
    skinPacks->Show(MidwinterData::SkinPacks(), &Midwinter().packs);
    ShowBalance(Midwinter().snowflakes);
    ShowBadges({CountQuests()});
    const bool hasQuests = Midwinter().HasQuests();
    lastDayMessage->SetActive(!hasQuests);
    untilNext->GetNode().Parent()->SetActive(hasQuests);
    const int64_t midnight = Midwinter().SecondsToNextDay() + 1;
    const bool isLast = !Midwinter().IsOpenAfter(midnight + GameClock::GameDaySeconds());
    if (hasQuests) untilNext->StartCountdown(midnight, isLast ? "event/time_left" : "event/reset_left_format", "");
}

void MidwinterScene::OpenExchange() { ScreenStack::Instance().PopUp("ChristmasEventExchangeScene"); }

LiveEventData& MidwinterExchangeScene::Data() const { return Midwinter(); }

void MidwinterExchangeScene::OnCreate() { offers->exchanged.Add<&MidwinterExchangeScene::OnExchanged>(this); }

void MidwinterExchangeScene::Show() {
    offers->Show(Midwinter().Offers());
    ShowBalance(Midwinter().snowflakes);
}

void MidwinterExchangeScene::OnExchanged(int offer) { Midwinter().AddExchange(offer); }
