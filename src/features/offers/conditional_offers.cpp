#include "conditional_offers.h"

#include "base/consumed_time.h"
#include "base/game_clock.h"
#include "base/payment_service.h"
#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "design/design_table.h"
#include "player/days/day_rollover.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/runes/rune_events.h"
#include "player/shop/payments.h"
#include "player/shop/purchase_handler.h"
#include "triggered_offers.h"

static const DesignTable<ConditionalOfferData> conditionalPacks(
    "FlashSaleConditionDataLoader/flashSaleConditionBundle");

const ConditionalOffers::Kind ConditionalOffers::kinds[] = {
    {.condition = OfferCondition::GetRune5Star, .duration = 3600, .isDaily = true},
    {.condition = OfferCondition::FirstHeroReachLevel12, .duration = 3600, .isDaily = false},
    {.condition = OfferCondition::FirstEnhanceRune5StarToLevel10, .duration = 1800, .isDaily = false},
    {.condition = OfferCondition::EnhanceFailed5TimesInARow, .duration = 1800, .isDaily = true, .countsFailures = true},
    {.condition = OfferCondition::PassMap30AndNotIap, .duration = 1800, .isDaily = false},
};

ConditionalOffers::ConditionalOffers() {
    for (const Kind& kind : kinds) m_offers.emplace(kind.condition, Offer{kind});
}

void ConditionalOffers::Offer::DescribeSaved(SavedFields& saved) {
    saved("00", end);
    if (countsFailures) saved("01", failures), saved("02", openedToday);
    else if (isDaily) saved("01", openedToday);
    else saved("01", isUsed);
}

void ConditionalOffers::DescribeSaved(SavedFields& saved) {
    saved("00", mineRush), saved("10", unseenCondition);
    for (auto& [condition, offer] : m_offers) saved(("0" + std::to_string(int(condition))).c_str(), offer);
}

// Needs the server's time: under a wrong date an offer could stay open for years.
void ConditionalOffers::Open(OfferCondition condition) {
    Offer& offer = m_offers.at(condition);
    const GameClock& time = GameClock::Instance();
    if (SecondsLeft(condition) > 0 || offer.openedToday > 0 || offer.isUsed || !PaymentService::current ||
        !time.IsSynced())
        return;
    offer.end = time.NowInSeconds() + offer.duration;
    if (offer.isDaily) ++offer.openedToday;
    else offer.isUsed = true;
    unseenCondition = condition;
}

void ConditionalOffers::CountEnhancement(bool isSuccess) {
    constexpr int kFailuresToOpen = 5;
    Offer& offer = m_offers.at(OfferCondition::EnhanceFailed5TimesInARow);
    if (isSuccess) offer.failures = 0;
    if (isSuccess || offer.openedToday > 0 || SecondsLeft(offer.condition) > 0) return;
    ++offer.failures;
    if (offer.failures >= kFailuresToOpen) Open(offer.condition);
}

int64_t ConditionalOffers::SecondsLeft(OfferCondition condition) const {
    const GameClock& time = GameClock::Instance();
    const auto offer = m_offers.find(condition);
    if (offer == m_offers.end() || offer->second.end == 0 || !time.IsSynced()) return 0;
    return std::max<int64_t>(offer->second.end - time.NowInSeconds(), 0);
}

Rows<ConditionalOfferData> ConditionalOffers::OpenPacks() const {
    auto packs = conditionalPacks.All();
    std::erase_if(packs,
                  [this](const auto& pack) { return !PaymentService::current || SecondsLeft(pack->condition) == 0; });
    std::ranges::stable_sort(packs, {}, [this](const auto& pack) { return SecondsLeft(pack->condition); });
    return packs;
}

int64_t ConditionalOffers::SecondsLeft() const {
    const auto packs = OpenPacks();
    return packs.empty() ? 0 : SecondsLeft(packs[0]->condition);
}

// Shortens offers that began under a wrong date. An end in the past stays, so that an offer reopens if only a wrong
// date had ended it.
void ConditionalOffers::CorrectEndTimes() {
    if (!GameClock::Instance().IsSynced()) return;
    for (auto& [condition, offer] : m_offers)
        ConsumedTime::CorrectEnd(offer.end, GameClock::Instance().NowInSeconds(), offer.duration);
    mineRush.CorrectEndTime();
}

// An offer that is still open counts as opened today.
void ConditionalOffers::BeginDay() {
    for (auto& [condition, offer] : m_offers) {
        offer.failures = 0;
        if (SecondsLeft(condition) == 0) offer.openedToday = 0;
    }
}

// ---- Conditions

static void ChangeOffers(const std::function<void(ConditionalOffers&)>& change) {
    TriggeredOffers& data = Profile<TriggeredOffers>();
    change(data.conditionalOffers);
    data.SaveSoon();
}
static void OpenOffer(OfferCondition condition) {
    ChangeOffers([condition](ConditionalOffers& offers) { offers.Open(condition); });
}

static struct ConditionListener : Engine::Tracked {
    static constexpr int kFiveStars = 4;  // stars count from 0
    ConditionListener() {
        RuneEvents::Received.Add<&ConditionListener::OnRuneReceived>(this);
        RuneEvents::Enhanced.Add<&ConditionListener::OnEnhanced>(this);
        HeroItem::LevelledUp.Add<&ConditionListener::OnHeroLevelUp>(this);
        BattleRewards::BeforeGrant.Add<&ConditionListener::OnRewarding>(this);
    }
    void OnRuneReceived(int star) {
        if (star == kFiveStars) OpenOffer(OfferCondition::GetRune5Star);
    }
    void OnEnhanced(const RuneItem& rune, bool isSuccess) {
        constexpr int kLevel = 10;
        ChangeOffers([isSuccess](ConditionalOffers& offers) { offers.CountEnhancement(isSuccess); });
        if (isSuccess && rune.star == kFiveStars && rune.level >= kLevel)
            OpenOffer(OfferCondition::FirstEnhanceRune5StarToLevel10);
    }
    void OnHeroLevelUp(const HeroItem& hero) {
        constexpr int kLevel = 12;
        const HeroItem* own = Profile<Progress>().GetHeroItem(hero.id);
        // on a trial, only the level of the player's own hero counts
        const bool isOnTrial = Battle::Exists() && Battle::Current().setup.mode == GameMode::HERO_TRIAL;
        if (hero.level >= kLevel && (!isOnTrial || (own && own->level >= kLevel)))
            OpenOffer(OfferCondition::FirstHeroReachLevel12);
    }
    void OnRewarding(BattleResult& battle) {
        constexpr int kMap = 30;
        if (battle.isVictory && battle.mapId + 1 == kMap && Battle::Current().setup.mode == GameMode::CAMPAIGN &&
            Battle::Current().setup.difficulty == DifficultyType::NORMAL && Profile<Payments>().Count() == 0)
            OpenOffer(OfferCondition::PassMap30AndNotIap);
    }
} listener;

static const DayRollover newDay(13, [] { ChangeOffers([](ConditionalOffers& offers) { offers.BeginDay(); }); });

static const PurchaseHandler packs(ItemType::FLASH_SALE_CONDITION,
                                   {.source = "trigger_sale_bundle",
                                    .canBuy =
                                        [](const ShopItemData& row) {
                                            const auto* pack = dynamic_cast<const ConditionalOfferData*>(&row);
                                            return pack && Profile<TriggeredOffers>().conditionalOffers.SecondsLeft(
                                                               pack->condition) > 0;
                                        },
                                    .onBought =
                                        [](const ShopItemData& row) {
                                            for (const auto& pack : conditionalPacks)
                                                if (pack->productID == row.productID)
                                                    ChangeOffers([&pack](ConditionalOffers& offers) {
                                                        offers.Close(pack->condition);
                                                    });
                                        }});
