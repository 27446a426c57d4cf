#include "midwinter_scene.h"

#include "base/types/item_type.h"
#include "features/events/event_badge.h"
#include "features/events/event_packs.h"
#include "features/worldmap/hub_hooks.h"
#include "midwinter_data.h"
#include "player/base_user.h"
#include "screens/ss_scene_manager.h"

REGISTER_COMPONENT(MidwinterScene)
REGISTER_COMPONENT(MidwinterExchangeScene)

static MidwinterData& Midwinter() { return Profile<MidwinterData>(); }
static int CountPossible() { return int(std::ranges::count_if(Midwinter().Offers(), &ExchangeOffer::IsPossible)); }

static const HubHooks::Day day(100, [] { Midwinter().Refresh(); });
static const HubHooks::Button button(100, HubHooks::LEFT, "WorldMap/Event_35", [] { return Midwinter().IsOpen(); });
static const HubHooks::Badge gifts(100, BadgeOf(EventType::NEW_CHRISTMAS), [] {
    return MidwinterData::Quests().CountCanReceive() + MidwinterData::Steps().CountCanReceive();
});
static const HubHooks::Badge offers(100, BadgeType::EventExChangeSnowFlakes, [] { return CountPossible(); });

static const PurchaseTable packs(ItemType::ChristmasBundle, EventPacks<MidwinterData>("christmas_event"));
static const PurchaseTable clothes(ItemType::CHRISTMAS_SKIN_BUNDLE, EventPacks<MidwinterData>("christmas_event"));

LiveEventData& MidwinterScene::Data() const { return Midwinter(); }

void MidwinterScene::OnCreate() {
    untilNext->onFinished.Add<&MidwinterScene::BeginDay>(this);
    quests->Changed.Add<&MidwinterScene::Refresh>(this);
    packs->Changed.Add<&MidwinterScene::Refresh>(this);
    clothes->Changed.Add<&MidwinterScene::Refresh>(this);
}

void MidwinterScene::Show() {
    quests->Show(MidwinterData::Quests(), MidwinterData::Steps());
    packs->Show(LocalDataType::EVENT_CHRISTMAS_HOHOHO_BUNDLE);
    clothes->Show(LocalDataType::EVENT_CHRISTMAS_HERO_SKIN_BUNDLE);
    ShowBalance(Midwinter().snowflakes);
    const bool hasQuests = Midwinter().HasQuests();
    lastDay->SetActive(!hasQuests);
    untilNext->GetNode().Parent()->SetActive(hasQuests);
    if (hasQuests) untilNext->SetTimeRemain(Midwinter().SecondsToNextDay() + 1, "event/bm_refresh_in", "");
}

void MidwinterScene::BeginDay() {
    HubHooks::RefreshDay();
    Refresh();
}

void MidwinterScene::OpenExchange() {
    SSSceneManager::Instance().PopUp("ChristmasEventExchangeScene", {}, {},
                                     WhileAlive(this, [this](SSController*) { Refresh(); }));
}

LiveEventData& MidwinterExchangeScene::Data() const { return Midwinter(); }

void MidwinterExchangeScene::OnCreate() { offers->Swapped.Add<&MidwinterExchangeScene::Count>(this); }

void MidwinterExchangeScene::Show() {
    offers->Show(Midwinter().Offers());
    ShowBalance(Midwinter().snowflakes);
}

void MidwinterExchangeScene::Count(int offer) {
    Midwinter().CountSwap(offer);
    Refresh();
}
