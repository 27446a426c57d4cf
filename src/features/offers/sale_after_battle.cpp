#include "sale_after_battle.h"

#include "auto_offer_limiter.h"
#include "base/payment_service.h"
#include "base/random.h"
#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "design/goods/shop_tables.h"
#include "design/remote_values.h"
#include "features/invest/invest.h"
#include "features/shop/shop_packs.h"
#include "hero_choice_offer.h"
#include "hud/after_battle.h"
#include "player/shop/purchases.h"
#include "sale_bundle_scene.h"
#include "screens/screen_stack.h"

static int RemoteInt(const char* name) { return RemoteValues::Instance().GetIntValue(name); }
static int BattlesPerOffer() { return std::max(RemoteInt("rate_show_popup_sale_endgame"), 1); }

// The first offer since the start of the game needs no cooldown.
bool SaleAfterBattle::IsCooldownOver() const {
    const std::chrono::minutes cooldown(RemoteInt("period_of_time_show_popup_sale"));
    return m_battles == BattlesPerOffer() || GameClock::DeviceNow() - m_lastShown >= cooldown;
}

// Offers are due after every BattlesPerOffer battles. One that is due during the cooldown is dropped: the count then
// stops until the end of the cooldown, and the next offer needs as many battles again.
void SaleAfterBattle::CountBattle() {
    if (m_battles == 0 || m_battles % BattlesPerOffer() != 0 || IsCooldownOver()) ++m_battles;
}

bool SaleAfterBattle::IsDue(int map) const {
    return map >= RemoteInt("limit_level_show_popup_sale") && m_battles > 0 && m_battles % BattlesPerOffer() == 0 &&
           IsCooldownOver();
}

static ScreenTarget SceneOf(int offer) {
    switch (offer) {
        case SaleAfterBattle::INVEST:
            return "RequireBuyInvestScene";
        case SaleAfterBattle::HERO_CHOICE:
            return "ShopSalebundleSpecialScene";
        case SaleAfterBattle::FOUR_TOWERS:
            return "BuyFourTowerPurpleScene";
        default:
            return SaleBundleParams{offer};
    }
}

std::vector<int> SaleAfterBattle::AvailableOffers() {
    std::vector<int> available;
    if (!PaymentService::current) return available;
    if (Invest::CanBuy()) available.push_back(INVEST);
    for (const auto& pack : Tables::shopPacks)
        if (Purchases::CanBuy(*pack) && (ShopPackRule::IsOnShelf(*pack) || pack->id == FOUR_TOWERS ||
                                         (pack->id == HERO_CHOICE && Profile<HeroChoiceOffer>().IsOpen())))
            available.push_back(pack->id);
    std::erase_if(available, [](int offer) { return !World::Get().templates.Has(SceneOf(offer).name); });
    return available;
}

static SaleAfterBattle sales;

static struct BattleCounter : Engine::Tracked {
    BattleCounter() { BattleRewards::BeforeGrant.Add<&BattleCounter::OnRewarding>(this); }
    void OnRewarding(BattleResult&) {
        if (Battle::Current().setup.mode != GameMode::HERO_TRIAL) sales.CountBattle();
    }
} listener;

static const AfterBattle::Interlude sale(20, [](const BattleResult& battle, const std::function<void()>& then) {
    const std::vector<int> available =
        sales.IsDue(battle.mapId + 1) ? SaleAfterBattle::AvailableOffers() : std::vector<int>();
    if (available.empty() || !AutoOfferLimiter::TryTakeTurn()) return false;
    const int offer = Random::Pick(available);
    SoundManager::PlayUISound(UiSound::POPUP_OPEN);
    ScreenStack::Instance().PopUp(SceneOf(offer), [then] {
        sales.OnOfferClosed();
        then();
    });
    return true;
});
