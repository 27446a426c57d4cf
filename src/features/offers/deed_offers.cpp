#include "deed_offers.h"

#include "base/game_clock.h"
#include "base/lived_time.h"
#include "base/store.h"
#include "battle/battle.h"
#include "battle/conduct/spoils.h"
#include "design/design_table.h"
#include "player/days/day_rollover.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/runes/rune_news.h"
#include "player/shop/payments.h"
#include "player/shop/purchase_table.h"
#include "triggered_offers.h"

using Deed = DeedOffers::Deed;

static int64_t Seconds(Deed deed) {
    return deed == Deed::GetRune5Star || deed == Deed::FirstHeroReachLevel12 ? 3600 : 1800;
}
static const DesignTable<FlashSaleConditionItemData> deedPacks("FlashSaleConditionDataLoader/flashSaleConditionBundle");

DeedOffers::DeedOffers() {
    for (const Deed deed : {Deed::GetRune5Star, Deed::FirstHeroReachLevel12, Deed::FirstEnhanceRune5StarToLevel10,
                            Deed::EnhanceFailed5TimesInARow, Deed::PassMap30AndNotIap})
        m_offers.push_back({deed});
}

void DeedOffers::Offer::DescribeSaved(SavedFields& saved) {
    saved("00", end);
    if (deed == Deed::EnhanceFailed5TimesInARow) saved("01", failures), saved("02", today);
    else if (IsDaily()) saved("01", today);
    else saved("01", isUsed);
}

void DeedOffers::DescribeSaved(SavedFields& saved) {
    saved("00", mine);
    for (Offer& offer : m_offers) saved(("0" + std::to_string(int(offer.deed))).c_str(), offer);
}

// By the server's clock alone: with a wrong one it could stay open for years.
void DeedOffers::Open(Deed deed) {
    Offer& offer = Of(deed);
    const GameClock& time = GameClock::Instance();
    if (SecondsLeft(deed) > 0 || offer.today > 0 || offer.isUsed || !Store::current || !time.IsSyncedTimeWithServer())
        return;
    offer.end = time.NowInSeconds() + Seconds(deed);
    if (offer.IsDaily()) ++offer.today;
    else offer.isUsed = true;
    newest = deed;
}

void DeedOffers::CountEnhancement(bool isSuccess) {
    constexpr int kMostFailures = 5;
    Offer& comfort = Of(Deed::EnhanceFailed5TimesInARow);
    if (isSuccess) comfort.failures = 0;
    else if (comfort.today == 0 && SecondsLeft(comfort.deed) == 0 && ++comfort.failures >= kMostFailures)
        Open(comfort.deed);
}

int64_t DeedOffers::SecondsLeft(Deed deed) const {
    const GameClock& time = GameClock::Instance();
    const auto offer = std::ranges::find(m_offers, deed, &Offer::deed);
    if (offer == m_offers.end() || offer->end == 0 || !time.IsSyncedTimeWithServer()) return 0;
    return std::max<int64_t>(offer->end - time.NowInSeconds(), 0);
}

Rows<FlashSaleConditionItemData> DeedOffers::OpenPacks() const {
    auto packs = deedPacks.All();
    std::erase_if(packs,
                  [this](const auto& pack) { return !Store::current || SecondsLeft(pack->triggerBundleType) == 0; });
    std::ranges::stable_sort(packs, {}, [this](const auto& pack) { return SecondsLeft(pack->triggerBundleType); });
    return packs;
}

int64_t DeedOffers::SecondsLeft() const {
    const auto packs = OpenPacks();
    return packs.empty() ? 0 : SecondsLeft(packs[0]->triggerBundleType);
}

// One that has ended under a wrong date goes on, so its end is kept.
void DeedOffers::CorrectEnds() {
    if (!GameClock::Instance().IsSyncedTimeWithServer()) return;
    for (Offer& offer : m_offers)
        LivedTime::BringBack(offer.end, GameClock::Instance().NowInSeconds(), Seconds(offer.deed));
    mine.CorrectEnd();
}

// One that is still open counts as today's.
void DeedOffers::BeginDay() {
    for (Offer& offer : m_offers) {
        offer.failures = 0;
        if (SecondsLeft(offer.deed) == 0) offer.today = 0;
    }
}

// ---- What opens them

static void Alter(const std::function<void(DeedOffers&)>& change) {
    TriggeredOffers& data = Profile<TriggeredOffers>();
    change(data.deeds);
    data.SaveSoon();
}
static void Opened(Deed deed) {
    Alter([deed](DeedOffers& offers) { offers.Open(deed); });
}

static struct Deeds : Engine::Tracked {
    static constexpr int kFiveStars = 4;  // stars count from 0
    Deeds() {
        RuneNews::Received.Add<&Deeds::OnRune>(this);
        RuneNews::Enhanced.Add<&Deeds::OnEnhanced>(this);
        HeroItem::Risen.Add<&Deeds::OnRisen>(this);
        Spoils::Rewarding.Add<&Deeds::OnRewarding>(this);
    }
    void OnRune(int star) {
        if (star == kFiveStars) Opened(Deed::GetRune5Star);
    }
    void OnEnhanced(const RuneItem& rune, bool isSuccess) {
        constexpr int kLevel = 10;
        Alter([isSuccess](DeedOffers& offers) { offers.CountEnhancement(isSuccess); });
        if (isSuccess && rune.star == kFiveStars && rune.level >= kLevel) Opened(Deed::FirstEnhanceRune5StarToLevel10);
    }
    void OnRisen(const HeroItem& hero) {
        constexpr int kLevel = 12;
        const HeroItem* own = Profile<Progress>().GetHeroItem(hero.id);
        // what he learns there is lost
        const bool isOnTrial = Battle::IsThere() && Battle::Now().setup.mode == GameMode::HERO_TRIAL;
        if (hero.level >= kLevel && (!isOnTrial || (own && own->level >= kLevel))) Opened(Deed::FirstHeroReachLevel12);
    }
    void OnRewarding(BattleResult& battle) {
        constexpr int kMap = 30;
        if (battle.isVictory && battle.mapId + 1 == kMap && Battle::Now().setup.mode == GameMode::CAMPAIGN &&
            Battle::Now().setup.difficulty == DifficultyType::NORMAL && Profile<Payments>().Count() == 0)
            Opened(Deed::PassMap30AndNotIap);
    }
} watch;

static const DayRollover newDay(13, [] { Alter([](DeedOffers& offers) { offers.BeginDay(); }); });

static const PurchaseTable packs(ItemType::FLASH_SALE_CONDITION,
                                 {.source = "trigger_sale_bundle",
                                  .canBuy =
                                      [](const ShopItemData& row) {
                                          const auto* pack = dynamic_cast<const FlashSaleConditionItemData*>(&row);
                                          return pack && Profile<TriggeredOffers>().deeds.SecondsLeft(
                                                             pack->triggerBundleType) > 0;
                                      },
                                  .bought =
                                      [](const ShopItemData& row) {
                                          for (const auto& pack : deedPacks)
                                              if (pack->productID == row.productID)
                                                  Alter([&pack](DeedOffers& offers) {
                                                      offers.Close(pack->triggerBundleType);
                                                  });
                                      }});
