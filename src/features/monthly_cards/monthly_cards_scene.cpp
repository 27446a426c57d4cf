#include "monthly_cards_scene.h"

#include "base/game_clock.h"
#include "base/payment_service.h"
#include "features/offers/auto_offer_limiter.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(MonthlyCardsScene)

static MonthlyCards& Cards() { return Profile<MonthlyCards>(); }
static bool IsOwned() { return !Cards().CanBuy(MonthlyCard::MINI) || !Cards().CanBuy(MonthlyCard::SUPER); }
static bool CanClaim() { return Cards().CanClaim(MonthlyCard::MINI) || Cards().CanClaim(MonthlyCard::SUPER); }

static const HubHooks::Button monthlyCardsButton(50, HubHooks::RIGHT, "WorldMap/MonthlyCards",
                                                 [] { return PaymentService::current || IsOwned(); });
static const HubHooks::Badge badge(BadgeType::MonthlyCard, [] { return int(CanClaim()); });

// New players are not asked to buy a card.
static constexpr int kRequiredMap = 5;
static const HubHooks::DailyPopup dailyPopup(120, "MonthlyCardsScene", [] {
    const bool canBuy = PaymentService::current && Profile<Progress>().HasWonMap(kRequiredMap - 1) &&
                        (Cards().CanBuy(MonthlyCard::MINI) || Cards().CanBuy(MonthlyCard::SUPER));
    if (!GameClock::Instance().IsSynced()) return false;
    if (!CanClaim() && !(canBuy && AutoOfferLimiter::TryTakeTurn("MonthlyCardsScene"))) return false;
    ScreenStack::Instance().AddScreen("MonthlyCardsScene");
    return true;
});

void MonthlyCardsScene::Refresh() {
    for (const auto& card : cards) card->Show();
}
