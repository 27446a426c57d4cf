#include "swan_days_data.h"

#include "battle/heroes/base_hero_data_module.h"
#include "battle/start_game_data.h"
#include "design/base_data.h"
#include "features/events/event_badge.h"
#include "features/events/tower_event.h"

REGISTER_SECTION(SwanDaysData, .cloud = "sd", .load = 262)

static SwanDaysData& Swans() { return Profile<SwanDaysData>(); }

static const TowerEvent<SwanDaysData> swanDays;
static const HubHooks::Badge badge(100, BadgeOf(SwanDaysData::KIND.event),
                                   [] { return Swans().harvest.Waiting() + Swans().CountFreePacks(); });

// The cup and trials are fair to all.
static BaseHeroDataModule::Buffs Bless(int hero, GameMode mode) {
    if (hero != SwanDaysData::HERO || mode == GameMode::HERO_TRIAL || mode == GameMode::TOURNAMENT || !Swans().IsOpen())
        return {};
    return BaseData::Instance().GetAllLocalData<StatItemLocalData>(LocalDataType::VUDEZED_BLESSING_BUFF);
}
[[maybe_unused]] static const bool blesses = (BaseHeroDataModule::lenders.push_back(Bless), true);

int SwanDaysData::Extra() const {
    return std::ranges::count(StartGameData::selectedHeroes, HERO) > 0 ? STARS_WITH_HER : 0;
}
