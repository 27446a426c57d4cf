#include "swan_days_data.h"

#include "battle/battle.h"
#include "battle/heroes/base_hero_data_module.h"
#include "design/base_data.h"
#include "design/goods/gift_item_data.h"
#include "features/events/tower_event.h"
#include "player/progress.h"
#include "screens/item_icon.h"

REGISTER_SECTION(SwanDaysData, .cloud = "sd", .load = 262)

static SwanDaysData& Swans() { return Profile<SwanDaysData>(); }

static const TowerEvent<SwanDaysData> swanDays;
static const ItemIcon star(ItemType::VUDEZED_STAR, "Icons/items/hero_star");
static const GrantTable pass(ItemType::VUDEZED_BATTLE_PASS, [](const Grant& grant) {
    Swans().SetHolder();
    grant.Log();
});
static const PurchaseTable passes(ItemType::VUDEZED_BATTLE_PASS,
                                  {.source = SwanDaysData::PASS_SOURCE, .canBuy = [](const ShopItemData&) {
                                       return Swans().IsOpen() && !Swans().IsHolder();
                                   }});

// The cup and trials are fair to all.
static const bool blesses = [] {
    BaseHeroDataModule::lenders.push_back([](int hero, GameMode mode) {
        const bool isFair = mode == GameMode::HERO_TRIAL || mode == GameMode::TOURNAMENT;
        if (hero != SwanDaysData::HERO || isFair || !Swans().IsOpen()) return BaseHeroDataModule::Buffs();
        return BaseData::Instance().GetAllLocalData<StatItemLocalData>(LocalDataType::SWAN_DAYS_BLESSING_BUFF);
    });
    return true;
}();

void SwanDaysData::DescribeSaved(SavedFields& saved) {
    TowerEventData::DescribeSaved(saved);
    saved("05", m_pass);
}

void SwanDaysData::InitData() {
    TowerEventData::InitData();
    m_pass.InitData();
}

int SwanDaysData::Extra() const {
    return std::ranges::count(Battle::Now().setup.heroes, HERO) > 0 ? STARS_WITH_HER : 0;
}

int SwanDaysData::CountWaiting() const { return harvest.Waiting() + CountFreePacks() + !GiftTrack::Waiting().empty(); }

// ---- Her pass

int SwanDaysData::HerLevel() {
    const HeroItem* hero = Profile<Progress>().GetHeroItem(HERO);
    return hero && hero->IsUnlock() ? hero->level : 0;
}

std::shared_ptr<const SaleBundleItemData> SwanDaysData::Pass() {
    return BaseData::Instance().GetLocalData<SaleBundleItemData>(LocalDataType::SWAN_DAYS_BATTLE_PASS_BUNDLE, 0);
}

// What was paid for may arrive when her days are over.
void SwanDaysData::SetHolder() {
    m_pass.isHolder = true;
    if (HasEnded()) KeepWaiting();
    SaveSoon();
}

int SwanDaysData::Steps() const {
    return BaseData::Instance().RowCount(LocalDataType::SWAN_DAYS_BATTLE_PASS_LEVEL_CONFIG);
}

int SwanDaysData::Goal(int step) const {
    return BaseData::Instance()
        .GetLocalData<ValueRow<int>>(LocalDataType::SWAN_DAYS_BATTLE_PASS_LEVEL_CONFIG, step)
        ->value;
}

Gifts SwanDaysData::GiftsAt(Place place) const {
    const LocalDataType table = place.row == FREE ? LocalDataType::SWAN_DAYS_BATTLE_PASS_FREE_REWARD
                                                  : LocalDataType::SWAN_DAYS_BATTLE_PASS_PREMIUM_REWARD;
    if (place.step >= BaseData::Instance().RowCount(table)) return {};
    return BaseData::Instance().GetLocalData<GiftItemLocalData>(table, place.step)->GetGifts();
}

void SwanDaysData::SetTaken(Place place) {
    m_pass.SetTaken(place.row, Goal(place.step));
    SaveSoon();
}
