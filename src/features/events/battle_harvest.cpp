#include "battle_harvest.h"

#include "battle/battle.h"
#include "battle/battle_result.h"
#include "design/base_data.h"
#include "design/goods/base_item.h"
#include "design/maps/event_map_data.h"

int BattleHarvest::Worth(const BattleResult& battle, LocalDataType maps, LocalDataType worth) {
    const GameMode mode = Battle::Now().setup.mode;
    if (!battle.isVictory || (mode != GameMode::CAMPAIGN && mode != GameMode::CHALLENGE)) return 0;
    const auto groups = BaseData::Instance().GetAllLocalData<GroupIdMapData>(maps);
    const auto group = std::ranges::find_if(groups, [&](const auto& row) { return row->ContainMapId(battle.mapId); });
    const auto drops = BaseData::Instance().GetAllLocalData<GiftDropOnMapEventData>(worth);
    if (group == groups.end() || size_t((*group)->id) >= drops.size()) return 0;
    for (const auto& drop : drops[size_t((*group)->id)]->rewards)
        if (const auto item = drop->GetReward(battle.numberStar)) return item->quantity;
    return 0;
}
