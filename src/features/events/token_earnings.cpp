#include "token_earnings.h"

#include "battle/battle.h"
#include "battle/battle_result.h"
#include "design/goods/base_item.h"

int TokenEarnings::TokensFor(const BattleResult& battle, const Rows<EventMapData>& groups,
                             const Rows<EventMapRewardData>& drops) {
    const GameMode mode = Battle::Current().setup.mode;
    if (!battle.isVictory || (mode != GameMode::CAMPAIGN && mode != GameMode::CHALLENGE)) return 0;
    const auto group = std::ranges::find_if(groups, [&](const auto& row) { return row->IsMap(battle.mapId); });
    if (group == groups.end() || size_t((*group)->id) >= drops.size()) return 0;
    for (const auto& drop : drops[size_t((*group)->id)]->rewards)
        if (const auto item = drop->GetReward(battle.stars)) return item->quantity;
    return 0;
}
