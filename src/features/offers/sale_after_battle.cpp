#include "sale_after_battle.h"

#include "base/chance.h"
#include "base/sound/sound_manager.h"
#include "base/store.h"
#include "battle/battle.h"
#include "battle/conduct/spoils.h"
#include "design/goods/shop_tables.h"
#include "design/remote_values.h"
#include "features/invest/invest.h"
#include "features/shop/shop_packs.h"
#include "hero_choice.h"
#include "hud/after_battle.h"
#include "player/shop/purchases.h"
#include "sale_bundle_scene.h"
#include "screens/screen_stack.h"
#include "unasked_offers.h"

static int Configured(const char* name) { return RemoteValues::Instance().GetIntValue(name); }
static int Rate() { return std::max(Configured("rate_show_popup_sale_endgame"), 1); }

// The first one of a run needs no pause.
bool SaleAfterBattle::HasWaited() const {
    const std::chrono::minutes pause(Configured("period_of_time_show_popup_sale"));
    return m_battles == Rate() || GameClock::DeviceNow() - m_last >= pause;
}

// The count waits for the pause to be over: else it could pass the next offer by.
void SaleAfterBattle::Count() {
    if (m_battles == 0 || m_battles % Rate() != 0 || HasWaited()) ++m_battles;
}

bool SaleAfterBattle::IsDue(int map) const {
    return map >= Configured("limit_level_show_popup_sale") && m_battles > 0 && m_battles % Rate() == 0 && HasWaited();
}

static Opening SceneOf(int offer) {
    switch (offer) {
        case SaleAfterBattle::INVEST:
            return "RequireBuyInvestScene";
        case SaleAfterBattle::HERO_CHOICE:
            return "ShopSalebundleSpecialScene";
        case SaleAfterBattle::FOUR_TOWERS:
            return "BuyFourTowerPurpleScene";
        default:
            return PackOffer{offer};
    }
}

std::vector<int> SaleAfterBattle::Open() {
    std::vector<int> open;
    if (!Store::current) return open;
    if (Invest::CanBuy()) open.push_back(INVEST);
    for (const auto& pack : Tables::shopPacks)
        if (Purchases::CanBuy(*pack) && (ShopPack::IsOnShelf(*pack) || pack->id == FOUR_TOWERS ||
                                         (pack->id == HERO_CHOICE && Profile<HeroChoice>().IsOpen())))
            open.push_back(pack->id);
    std::erase_if(open, [](int offer) { return !World::Get().templates.Has(SceneOf(offer).name); });
    return open;
}

static SaleAfterBattle sales;

static struct Battles : Engine::Tracked {
    Battles() { Spoils::Rewarding.Add<&Battles::OnRewarding>(this); }
    void OnRewarding(BattleResult&) {
        if (Battle::Now().setup.mode != GameMode::HERO_TRIAL) sales.Count();
    }
} watch;

static const AfterBattle::Interlude sale(20, [](const BattleResult& battle, const std::function<void()>& then) {
    const std::vector<int> open = sales.IsDue(battle.mapId + 1) ? SaleAfterBattle::Open() : std::vector<int>();
    if (open.empty() || !UnaskedOffers::TakeTurn()) return false;
    const int offer = open[size_t(Chance::Range(0, int(open.size())))];
    SoundManager::PlayUISound(UiSound::POPUP_OPEN);
    ScreenStack::Instance().PopUp(SceneOf(offer), [then] { sales.Left(), then(); });
    return true;
});
