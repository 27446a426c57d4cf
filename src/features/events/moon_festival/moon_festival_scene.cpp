#include "moon_festival_scene.h"

#include "base/sound/sound_manager.h"
#include "base/types/item_type.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/conduct/spoils.h"
#include "design/config_statics.h"
#include "features/events/event_packs.h"
#include "features/events/exchange_page_ui.h"
#include "features/events/ladder_ui.h"
#include "features/events/live_event.h"
#include "features/quests/kept_gifts.h"
#include "moon_festival_data.h"
#include "player/days/day_rollover.h"
#include "player/grant_table.h"
#include "player/money.h"
#include "player/runes/rune_news.h"
#include "screens/cells.h"
#include "screens/item_icon.h"
#include "screens/popups.h"
#include "screens/rising_words.h"
#include "screens/screen_refresh.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(MoonFestivalScene)

static MoonFestivalData& Festival() { return Profile<MoonFestivalData>(); }

// ---- What the rest of the game knows of it

static const LiveEvent event({.type = MoonFestivalData::TYPE,
                              .scene = "AutumnFestivalScene",
                              .data = []() -> LiveEventData& { return Festival(); },
                              .count = [] { return Festival().CountGifts() + Festival().CountFreePacks(); }});
static const DayRollover newDay(10, [] { Festival().BeginDay(); });

template<int MoonFestivalData::*Balance>
static void Take(const Grant& grant) {
    Festival().*Balance += grant.item.quantity;
    grant.Log(), grant.Save(Festival());
}
template<int MoonFestivalData::*Balance>
static float Left() {
    return Festival().IsOpen() ? float(Festival().*Balance) : 0;
}
static const ItemIcon lantern(ItemType::AutumnFestivalLantern, "Icons/items/paper_lantern");
static const ItemIcon mooncake(ItemType::AutumnFestivalMooncake, "Icons/items/mooncake");
static const GrantTable lanterns(ItemType::AutumnFestivalLantern, Take<&MoonFestivalData::lanterns>);
static const GrantTable mooncakes(ItemType::AutumnFestivalMooncake, Take<&MoonFestivalData::mooncakes>);
static const KeptGifts::OnlyWhile spoil(ItemType::AutumnFestivalMooncake, [] { return Festival().IsOpen(); });
[[maybe_unused]] static const bool balances[] = {
    Money::RegisterBalance(ItemType::AutumnFestivalLantern, Left<&MoonFestivalData::lanterns>),
    Money::RegisterBalance(ItemType::AutumnFestivalMooncake, Left<&MoonFestivalData::mooncakes>)};
static const PurchaseTable packs(ItemType::SaleBundle, EventPacks<MoonFestivalData>("mid_autumn_shop"));

static struct LanternSeeker : Engine::Tracked {
    LanternSeeker() {
        Spoils::Rewarding.Add<&LanternSeeker::InBattle>(this);
        BattleNews::FinishGame.Add<&LanternSeeker::InCup>(this);
        RuneNews::Composed.Add<&LanternSeeker::AfterMerging>(this);
        RuneNews::Enhanced.Add<&LanternSeeker::AfterEnhancing>(this);
    }
    void InBattle(BattleResult& battle) {
        const bool isTrial = Battle::Now().setup.mode == GameMode::HERO_TRIAL;
        if (!isTrial && battle.mapId < ConfigStatics::NUMBER_MAP_WORLDMAP_0) return;
        const auto found = Festival().Give(isTrial ? MoonFestivalData::HERO_OF_THE_DAY : MoonFestivalData::MOONLANDS);
        if (found) battle.found.push_back(found);
    }
    void InCup(bool) {
        if (Battle::Now().setup.mode == GameMode::TOURNAMENT) FindAtOnce(MoonFestivalData::CUP);
    }
    void AfterMerging(const RuneItem&) { FindAtOnce(MoonFestivalData::RUNE_MERGED); }
    void AfterEnhancing(const RuneItem&, bool) { FindAtOnce(MoonFestivalData::RUNE_ENHANCED); }
    // No list of gifts follows, as it does after other battles.
    static void FindAtOnce(MoonFestivalData::Deed deed) {
        const auto found = Festival().Give(deed);
        if (found) RisingWords::Instance().ShowGiftText(*found), SoundManager::PlaySound("battle/gem_pickup");
    }
} lanternSeeker;

// ---- The screen

LiveEventData& MoonFestivalScene::Data() const { return Festival(); }

void MoonFestivalScene::OnCreate() {
    ladder->claimed.Add<&MoonFestivalScene::TakeStep>(this);
    packs->earned.Add<&MoonFestivalScene::GivePack>(this);
}

void MoonFestivalScene::Show() {
    ShowBalance(Festival().lanterns);
    ShowNumber(*cakes, Festival().mooncakes);
    if (const double glows = m_glowsUntil - World::Get().clock.realNow; glows > 0) ScreenRefresh::AskIn(glows);
    else ShowRow(Festival().Lit() % MoonFestivalData::RowLength());
    light->GetNode().Find("Price")->Get<Text>()->WritePlain(
        std::to_string(MoonFestivalData::Lighting()->itemBuyQuantity));
    light->interactable = Festival().CanLight();
    ladder->Show(Festival().Steps(), Festival().Lit());
    offers->Show(MoonFestivalData::Offers());
    for (EventPackUI* card : packs->Show(MoonFestivalData::Packs()))
        if (!card->GetPack().CanBuyIAP()) card->OfferForNothing(Festival().packs, Festival());
    ShowNews({Festival().CountGifts(), 0, Festival().CountFreePacks()});
}

void MoonFestivalScene::ShowRow(int lit) {
    const auto cells = Cells<Rect>(*row, *lanternCell, size_t(MoonFestivalData::RowLength()));
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->GetNode().Find("Lit")->SetActive(int(i) < lit);
}

// He sees it, too, when he has closed the screen by then.
static Routine Presenting(ScreenStack&, Gifts present, float seconds) {
    co_await RealSeconds(seconds);
    Popups::ShowGifts(present);
}

// A full row can be admired for a moment before it begins afresh.
void MoonFestivalScene::Light() {
    if (!Festival().CanLight()) return;
    const Gifts present = Festival().Light();
    const int lit = (Festival().Lit() - 1) % MoonFestivalData::RowLength() + 1;
    ShowRow(lit);
    constexpr float kSeconds = 0.5f;
    m_glowsUntil = World::Get().clock.realNow + kSeconds;
    Ui::Get().tweens.Fade(*row->Children().at(size_t(lit - 1))->Find("Lit"), 1, kSeconds).From(0).InRealTime();
    ScreenStack& screens = ScreenStack::Instance();
    if (!present.empty()) screens.Start(Presenting(screens, present, kSeconds));
}

void MoonFestivalScene::TakeStep(int place) {
    if (size_t(place) >= Festival().Steps().size()) return;
    Give(MoonFestivalData::GiftsOfStep(place), "mid_autumn_bonus", "", [place] { return Festival().TakeStep(place); });
}

void MoonFestivalScene::GivePack(const EventPackUI::Pack& pack) {
    Give(pack->GetGifts(), "mid_autumn_shop", std::to_string(pack->id), [pack] {
        if (!Festival().IsOpen() || !Festival().packs.CanTake(*pack)) return false;
        Festival().packs.Add(*pack);
        return true;
    });
}
