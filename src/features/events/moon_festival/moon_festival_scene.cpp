#include "moon_festival_scene.h"

#include "base/sound/sound_manager.h"
#include "base/types/item_type.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/rules/battle_rewards.h"
#include "design/config_statics.h"
#include "features/events/event_packs.h"
#include "features/events/exchange_page_ui.h"
#include "features/events/live_event.h"
#include "features/events/milestone_bar_ui.h"
#include "features/quests/unclaimed_gifts.h"
#include "moon_festival_data.h"
#include "player/days/day_rollover.h"
#include "player/grant_handler.h"
#include "player/money.h"
#include "player/runes/rune_events.h"
#include "screens/cells.h"
#include "screens/item_icon.h"
#include "screens/popups.h"
#include "screens/rising_text.h"
#include "screens/screen_refresh.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(MoonFestivalScene)

static MoonFestivalData& Festival() { return Profile<MoonFestivalData>(); }

// ---- Registration

static const LiveEvent event({.type = MoonFestivalData::TYPE,
                              .scene = "AutumnFestivalScene",
                              .data = []() -> LiveEventData& { return Festival(); },
                              .countUnclaimed =
                                  [] { return Festival().CountUnclaimed() + Festival().CountFreePacks(); }});
static const DayRollover newDay(10, [] { Festival().BeginDay(); });

template<int MoonFestivalData::*Balance>
static void AddToBalance(const Grant& grant) {
    Festival().*Balance += grant.item.quantity;
    grant.LogAndSave(Festival());
}
template<int MoonFestivalData::*Balance>
static float BalanceOf() {
    return Festival().IsOpen() ? float(Festival().*Balance) : 0;
}
static const ItemIcon lantern(ItemType::AutumnFestivalLantern, "Icons/items/paper_lantern");
static const ItemIcon mooncake(ItemType::AutumnFestivalMooncake, "Icons/items/mooncake");
static const GrantHandler lanterns(ItemType::AutumnFestivalLantern, AddToBalance<&MoonFestivalData::lanterns>);
static const GrantHandler mooncakes(ItemType::AutumnFestivalMooncake, AddToBalance<&MoonFestivalData::mooncakes>);
static const UnclaimedGifts::ExpiringItem expiry(ItemType::AutumnFestivalMooncake,
                                                 [] { return Festival().IsRunning(); });
[[maybe_unused]] static const bool balances[] = {
    Money::RegisterBalance(ItemType::AutumnFestivalLantern, BalanceOf<&MoonFestivalData::lanterns>),
    Money::RegisterBalance(ItemType::AutumnFestivalMooncake, BalanceOf<&MoonFestivalData::mooncakes>)};
static const PurchaseHandler packs(ItemType::SaleBundle, EventPacks<MoonFestivalData>("mid_autumn_shop"));

static struct LanternDrops : Engine::Tracked {
    LanternDrops() {
        BattleRewards::BeforeGrant.Add<&LanternDrops::AfterBattle>(this);
        BattleEvents::FinishGame.Add<&LanternDrops::AfterCup>(this);
        RuneEvents::Merged.Add<&LanternDrops::AfterMerging>(this);
        RuneEvents::Enhanced.Add<&LanternDrops::AfterEnhancing>(this);
    }
    void AfterBattle(BattleResult& battle) {
        const bool isTrial = Battle::Current().setup.mode == GameMode::HERO_TRIAL;
        if (!isTrial && battle.mapId < ConfigStatics::FIRST_WORLD_MAP_COUNT) return;
        const auto found =
            Festival().GiveLantern(isTrial ? MoonFestivalData::HERO_OF_THE_DAY : MoonFestivalData::MOONLANDS);
        if (found) battle.eventItems.push_back(found);
    }
    void AfterCup(bool) {
        if (Battle::Current().setup.mode == GameMode::TOURNAMENT) GiveNow(MoonFestivalData::CUP);
    }
    void AfterMerging(const RuneItem&) { GiveNow(MoonFestivalData::RUNE_MERGED); }
    void AfterEnhancing(const RuneItem&, bool) { GiveNow(MoonFestivalData::RUNE_ENHANCED); }
    // Announces the lantern with a rising text, since no result screen lists it.
    static void GiveNow(MoonFestivalData::LanternSource source) {
        const auto found = Festival().GiveLantern(source);
        if (!found) return;
        RisingText::Instance().ShowGiftText(*found);
        SoundManager::PlaySound("battle/gem_pickup");
    }
} lanternDrops;

// ---- The screen

LiveEventData& MoonFestivalScene::Data() const { return Festival(); }

void MoonFestivalScene::OnCreate() {
    milestoneBar->claimRequested.Add<&MoonFestivalScene::TakeMilestone>(this);
    packs->claimRequested.Add<&MoonFestivalScene::GivePack>(this);
}

void MoonFestivalScene::Show() {
    ShowBalance(Festival().lanterns);
    ShowNumber(*mooncakeCounter, Festival().mooncakes);
    if (const double secondsLeft = m_glowEnd - World::Get().clock.realNow; secondsLeft > 0)
        ScreenRefresh::RefreshIn(secondsLeft);
    else ShowRow(Festival().CountLit() % MoonFestivalData::RowLength());
    light->GetNode().Find("Price")->Get<Text>()->SetPlainText(
        std::to_string(MoonFestivalData::LightingOffer()->currencyPrice));
    light->interactable = Festival().CanLight();
    milestoneBar->Show(Festival().GetMilestones(), Festival().CountLit());
    offers->Show(MoonFestivalData::Offers());
    for (EventPackUI* card : packs->Show(MoonFestivalData::Packs(), &Festival().packs))
        if (!card->GetPack().IsSoldForMoney()) card->OfferFree(Festival().packs, Festival());
    ShowBadges({Festival().CountUnclaimed(), 0, Festival().CountFreePacks()});
}

void MoonFestivalScene::ShowRow(int lit) {
    const auto cells = GetCells<Rect>(*lanternRow, *lanternCell, size_t(MoonFestivalData::RowLength()));
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->GetNode().Find("Lit")->SetActive(int(i) < lit);
}

// Runs on the screen stack, so that the gifts appear even if the player has closed this screen.
static Routine ShowingGifts(ScreenStack&, Gifts gifts, float seconds) {
    co_await RealSeconds(seconds);
    Popups::ShowGifts(gifts);
}

// A full row stays visible for a moment before a new one begins.
void MoonFestivalScene::Light() {
    if (!Festival().CanLight()) return;
    const Gifts gifts = Festival().Light();
    const int lit = (Festival().CountLit() - 1) % MoonFestivalData::RowLength() + 1;
    ShowRow(lit);
    constexpr float kSeconds = 0.5f;
    m_glowEnd = World::Get().clock.realNow + kSeconds;
    Ui::Get().tweens.Fade(*lanternRow->Children().at(size_t(lit - 1))->Find("Lit"), 1, kSeconds).From(0).InRealTime();
    ScreenStack& screens = ScreenStack::Instance();
    if (!gifts.empty()) screens.Start(ShowingGifts(screens, gifts, kSeconds));
}

void MoonFestivalScene::TakeMilestone(int index) {
    if (size_t(index) >= Festival().GetMilestones().size()) return;
    Give(MoonFestivalData::MilestoneGifts(index), "mid_autumn_bonus", "",
         [index] { return Festival().TakeMilestone(index); });
}

void MoonFestivalScene::GivePack(const EventPackUI::Pack& pack) {
    Give(pack->GetGifts(), "mid_autumn_shop", std::to_string(pack->id), [pack] {
        if (!Festival().IsOpen() || !Festival().packs.CanTake(*pack)) return false;
        Festival().packs.Add(*pack);
        return true;
    });
}
