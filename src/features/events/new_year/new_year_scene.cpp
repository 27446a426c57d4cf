#include "new_year_scene.h"

#include "base/kest_analytics.h"
#include "base/types/item_type.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/rules/battle_rewards.h"
#include "design/goods/random_gift_data.h"
#include "design/texts/phrases.h"
#include "features/events/event_packs.h"
#include "features/events/exchange_page_ui.h"
#include "features/events/live_event.h"
#include "features/fortune/fortune_rewards_ui.h"
#include "features/fortune/lucky_wheel.h"
#include "features/quests/unclaimed_gifts.h"
#include "hud/reward_popup_scene.h"
#include "new_year_data.h"
#include "player/days/day_rollover.h"
#include "player/grant_handler.h"
#include "player/money.h"
#include "player/rewards.h"
#include "screens/item_icon.h"
#include "screens/popups.h"
#include "screens/rewards/reward_texts.h"

REGISTER_COMPONENT(NewYearScene)

static NewYearData& NewYear() { return Profile<NewYearData>(); }

// ---- Registration

static const LiveEvent event({.type = NewYearData::TYPE,
                              .scene = "NewYearEventScene",
                              .data = []() -> LiveEventData& { return NewYear(); },
                              .countUnclaimed =
                                  [] {
                                      return NewYear().CountPossibleExchanges() + NewYear().wheel.CountUnclaimed() +
                                             NewYear().parcels.CountUnclaimed() + NewYear().CountFreePacks();
                                  },
                              .enemyLook = "crown"});
static const DayRollover newDay(10, [] { NewYear().BeginDay(); });

static const ItemIcon ticket(ItemType::NewYearWheelTicket, "Icons/items/wheel_ticket");
static const GrantHandler grants[] = {
    {ItemType::EventNewYearHeroPiece,
     [](const Grant& grant) {
         NewYear().pieces[grant.item.id] += grant.item.quantity;
         grant.LogAndSave(NewYear());
     }},
    {ItemType::NewYearWheelTicket,
     [](const Grant& grant) {
         NewYear().wheel.tickets += grant.item.quantity;
         grant.LogAndSave(NewYear());
     }},
    // These items add days to a parcel.
    {ItemType::EventNewYearLunarMiniGift,
     [](const Grant& grant) { NewYear().parcels.AddDays(0, grant.item.quantity); }},
    {ItemType::EventNewYearLunarGift, [](const Grant& grant) { NewYear().parcels.AddDays(1, grant.item.quantity); }}};
static const UnclaimedGifts::ExpiringItem expiry[] = {
    {ItemType::EventNewYearHeroPiece, [] { return NewYear().IsRunning(); }},
    {ItemType::NewYearWheelTicket, [] { return NewYear().IsRunning(); }}};
[[maybe_unused]] static const bool balance =
    Money::RegisterBalance(ItemType::NewYearWheelTicket, [] { return float(NewYear().wheel.tickets); });

static const PurchaseHandler packs(
    ItemType::NewYearShopBundle,
    {.source = "lny_shop",
     .button = "event_new_year_iap",
     .isOwnRow = [](const ShopItemData& row) { return EventPacks<NewYearData>::Find(row) != nullptr; },
     .canBuy =
         [](const ShopItemData& row) {
             return NewYear().IsOpen() && NewYear().packs.CanTake(row) && NewYear().SecondsToPack(row) < 1;
         },
     .onBought = [](const ShopItemData& row) { NewYear().AddPack(*EventPacks<NewYearData>::Find(row)); }});

// The purchase includes the gifts of the first day.
static Gifts GiftsOfToday(const ShopItemData& row) {
    Gifts gifts = row.GetGifts();
    for (const auto& gift : NewYearParcels::DailyGifts(row.id)) gifts.push_back(gift);
    return gifts;
}
static const PurchaseHandler::Rules parcel{
    .source = "lny_shop_bundle",
    .button = "event_new_year_iap",
    .gifts = GiftsOfToday,
    .canBuy = [](const ShopItemData& row) { return NewYear().parcels.CanBuy(row.id); },
    .onBought = [](const ShopItemData& row) { NewYear().parcels.Begin(row.id); }};
static const PurchaseHandler parcels[] = {{ItemType::EventNewYearLunarGift, parcel},
                                          {ItemType::EventNewYearLunarMiniGift, parcel}};

static struct PieceDrops : Engine::Tracked {
    enum Kind { NORMAL, NIGHTMARE, HELL, HERO_OF_THE_DAY, CUP };  // rows of pieceChances
    static constexpr const char* kSources[] = {"story_normal", "story_nightmare", "story_hell", "herotrial_play"};
    Gifts found;         // in the last battle
    std::string source;  // of `found`, in analytics

    PieceDrops() {
        BattleRewards::BeforeGrant.Add<&PieceDrops::AfterBattle>(this);
        RewardPopupScene::VideoWatched.Add<&PieceDrops::AfterVideo>(this);
        BattleEvents::FinishGame.Add<&PieceDrops::AfterCup>(this);
    }
    void AfterBattle(BattleResult& battle) {
        found.clear();
        const bool isTrial = Battle::Current().setup.mode == GameMode::HERO_TRIAL;
        if (!battle.isVictory || (!isTrial && battle.mapId < NewYearRules::Get().firstMap)) return;
        const int kind = isTrial ? HERO_OF_THE_DAY : int(Battle::Current().setup.difficulty);
        found = NewYear().RollPieces(kind);
        source = kSources[kind];
        Rewards::Give(found, true, "lny_chest", source);
        battle.eventItems.insert(battle.eventItems.end(), found.begin(), found.end());
    }
    void AfterVideo(Gifts& gifts) {
        const Gifts bonus = NewYear().ApplyDailyLimit(std::exchange(found, {}));
        Rewards::Give(bonus, true, "lny_chest", source);
        gifts.insert(gifts.end(), bonus.begin(), bonus.end());
    }
    // The cup's result screen does not list the pieces, so the player gets them on the world map.
    void AfterCup(bool) {
        if (Battle::Current().setup.mode != GameMode::TOURNAMENT) return;
        const int draws = Battle::Current().plan.StartedWaves() / NewYearRules::Get().wavesPerRoll;
        if (draws > 0) Profile<UnclaimedGifts>().Add(NewYear().RollPieces(CUP, draws));
    }
} pieceDrops;

// ---- The screen

LiveEventData& NewYearScene::Data() const { return NewYear(); }

void NewYearScene::OnCreate() {
    offers->exchanged.Add<&NewYearScene::OnExchanged>(this);
    parcels->claimRequested.Add<&NewYearScene::TakeDailyGifts>(this);
    packs->claimRequested.Add<&NewYearScene::GivePack>(this);
}

void NewYearScene::Show() {
    ShowBalance(NewYear().wheel.tickets);
    offers->Show(NewYear().Offers());
    if (m_won.empty()) ShowWheel();  // not while the wheel turns
    ShowParcels();
    ShowPacks();
    ShowBadges({NewYear().CountPossibleExchanges(), NewYear().wheel.CountUnclaimed(),
                NewYear().parcels.CountUnclaimed(), NewYear().CountFreePacks()});
}

void NewYearScene::OnExchanged(int offer) {
    NewYear().AddExchange();
    KestAnalytics::LogResource("", "lny_chest", "", 1, "lny_chest", std::to_string(offer), false);
}

void NewYearScene::ShowWheel() {
    Gifts gifts;
    for (const auto& segment : NewYearWheel::Segments()) gifts.push_back(segment->GetPlainItems().at(0));
    wheel->Show(gifts, NewYear().wheel.Weights());
    spin->interactable = NewYear().wheel.tickets > 0 && m_won.empty();
    spin->GetNode().Find("Price")->Get<Text>()->SetPlainText("1");
    const auto rows = NewYearWheel::Milestones();
    const auto cells = GetCells<FortuneRewardUI>(*milestones, *milestoneCell, rows.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Claim_" + std::to_string(i);
        cells[i]->Show(rows[i], rows[i]->currencyPrice, NewYear().wheel.CanTake(*rows[i]),
                       NewYear().wheel.IsTaken(*rows[i]));
        cells[i]->item->SetData(NewYear().wheel.GiftsOf(*rows[i]).at(0));
        cells[i]->tapped.Set<&NewYearScene::TakeMilestone>(this);
    }
    int goal = 0;  // of the next milestone, or of the last one
    for (const auto& row : rows) {
        goal = row->currencyPrice;
        if (NewYear().wheel.Spins() < goal) break;
    }
    spins->ShowKey("event/new_year_use_wheel", {std::min(NewYear().wheel.Spins(), goal), goal});
}

// The player gets the prize before the wheel begins to turn, and may leave at any time.
void NewYearScene::Spin() {
    if (!NewYear().IsOpen() || NewYear().wheel.tickets < 1 || !m_won.empty()) return;
    const int segment = NewYear().wheel.Spin();
    m_won = NewYearWheel::Segments().at(size_t(segment))->GetRandomGift();
    Rewards::Give(m_won, true, "lny_wheel");
    KestAnalytics::LogResource("", "lny_wheel", "", 1, "lny_wheel", "0", false);
    spin->interactable = false;
    ShowBalance(NewYear().wheel.tickets);
    wheel->SpinTo(segment, Bind<&NewYearScene::OnWheelStopped>(this));
}

void NewYearScene::ShowPrize() {
    if (!m_won.empty()) Popups::ShowGifts(std::exchange(m_won, {}));
}
void NewYearScene::OnHide() { ShowPrize(); }
void NewYearScene::OnWheelStopped() {
    ShowPrize();
    Refresh();
}

// A milestone that is not reached yet shows its gift, or lets the player choose one in advance.
void NewYearScene::TakeMilestone(const SaleBundleItemData& row) {
    if (!NewYear().wheel.CanTake(row)) {
        if (!NewYearWheel::HasChoice(row)) return RewardTexts::ShowDetails(*row.GetGifts().at(0));
        return Rewards::DrawOrPick(row.GetGifts(), [](bool isComplete, const Gifts& chosen) {
            if (isComplete) NewYear().wheel.Choose(chosen);
        });
    }
    Give(NewYear().wheel.GiftsOf(row), "lny_wheel_bonus", std::to_string(row.id), [row] {
        if (!NewYear().wheel.CanTake(row)) return false;
        NewYear().wheel.Take(row);
        return true;
    });
}

static bool IsAvailable(const ShopItemData& pack) {
    return NewYear().packs.CanTake(pack) && NewYear().SecondsToPack(pack) < 1;
}

// While a parcel is on sale, its tab counts down to the last moment to buy it.
int64_t NewYearScene::SecondsLeft(int tab) const {
    constexpr int kParcelTab = 2;
    const bool isOnSale =
        std::ranges::any_of(NewYearParcels::All(), [](const auto& row) { return NewYear().parcels.CanBuy(row->id); });
    return tab == kParcelTab && isOnSale ? NewYearParcels::SecondsOnSale() : LiveEventScene::SecondsLeft(tab);
}

void NewYearScene::ShowParcels() {
    const NewYearParcels& state = NewYear().parcels;
    const int allDays = NewYearRules::Get().parcelDays + 1;
    parcelDays->ShowKey("event/new_year_reward_day", {allDays});
    // Later than that, the event would end before the parcel does.
    const auto isShown = [&](int parcel) { return state.IsBought(parcel) || state.CanBuy(parcel); };
    Rows<SaleBundleItemData> rows = NewYearParcels::All();
    if (std::ranges::none_of(rows, isShown, &SaleBundleItemData::id)) rows.clear();  // hides the tab
    for (EventPackUI* card : parcels->Show(rows)) {
        const int parcel = card->GetPack().id, taken = state.DaysTaken(parcel);
        card->GetNode().SetActive(isShown(parcel));
        if (taken > 0) card->ShowLimit(Phrases::GetTakenCount(taken, allDays));
        if (state.DaysLeft(parcel) > 0) {
            card->gifts->SetData(NewYearParcels::DailyGifts(parcel));
            card->OfferFreeAfter(state.SecondsToNext(parcel));
        } else if (taken > 0) {
            card->buy->GetNode().SetActive(false);
            card->oldPrice->GetNode().SetActive(false);
        }
    }
    for (int parcel = 0; parcel < int(dailyGifts.size()); ++parcel) {
        dailyGifts[size_t(parcel)]->SetData(NewYearParcels::DailyGifts(parcel));
        dailyGifts[size_t(parcel)]->GetNode().Parent()->SetActive(isShown(parcel));
    }
}

void NewYearScene::ShowPacks() {
    for (EventPackUI* card : packs->Show(NewYearData::Packs())) {
        const SaleBundleItemData& pack = card->GetPack();
        const int64_t wait = std::max(NewYear().SecondsToPack(pack), NewYear().packs.SecondsToNext(pack));
        card->ShowLimit(NewYear().packs.CountText(pack));
        if (!pack.IsFree()) continue;
        if (wait > 0 && NewYear().IsOpenAfter(wait)) card->OfferFreeAfter(wait);
        else if (IsAvailable(pack))
            card->OfferForVideo(AdsPlacementType::EVENT_NEW_YEAR, IsAvailable,
                                [](const ShopItemData& row) { NewYear().AddPack(row); });
    }
}

void NewYearScene::TakeDailyGifts(const EventPackUI::Pack& parcel) {
    Give(NewYearParcels::DailyGifts(parcel->id), "lny_shop_bundle", std::to_string(parcel->id),
         [id = parcel->id] { return NewYear().parcels.Take(id); });
}

void NewYearScene::GivePack(const EventPackUI::Pack& pack) {
    Give(pack->GetGifts(), "lny_shop", std::to_string(pack->id), [pack] {
        if (!IsAvailable(*pack)) return false;
        NewYear().AddPack(*pack);
        return true;
    });
}
