#include "check_condition_service.h"

#include "base/types/tower_type.h"
#include "battle.h"
#include "battle/towers/base_tower.h"
#include "battle_news.h"
#include "design/base_data.h"
#include "start_game_data.h"

void CheckConditionService::Init(GameMode mode) {
    m_use = {};
    BattleNews::NewTowerBuilt.Remove<&CheckConditionService::HandleNewTowerBuilt>(this);
    BattleNews::UpgradeTower.Remove<&CheckConditionService::HandleUpgradeTower>(this);
    BattleNews::UseItem.Remove<&CheckConditionService::HandleUseItem>(this);
    BattleNews::NewHeroSpawned.Remove<&CheckConditionService::HandleNewHeroSpawned>(this);
    if (mode != GameMode::CHALLENGE) return;
    BattleNews::NewTowerBuilt.Add<&CheckConditionService::HandleNewTowerBuilt>(this);
    BattleNews::UpgradeTower.Add<&CheckConditionService::HandleUpgradeTower>(this);
    BattleNews::UseItem.Add<&CheckConditionService::HandleUseItem>(this);
    BattleNews::NewHeroSpawned.Add<&CheckConditionService::HandleNewHeroSpawned>(this);
}

void CheckConditionService::Count(const BaseTower* tower, int number) {
    const std::map<TowerType, int MapDataUse::*> lines{{TowerType::Archer, &MapDataUse::Archer},
                                                       {TowerType::Barrack, &MapDataUse::Barrack},
                                                       {TowerType::Mage, &MapDataUse::Mage},
                                                       {TowerType::Golem, &MapDataUse::Golem}};
    const auto line = tower ? lines.find(TowerType(tower->id)) : lines.end();
    if (line != lines.end()) m_use.*line->second += number;
}

MapDataUse CheckConditionService::GetConditionData() const {
    MapDataUse use = m_use;
    use.Heart = Battle::Now().purse.CurrentHealth();
    return use;
}

int CheckConditionService::GetChallengeStar(bool isVictory) const {
    if (!isVictory) return 0;
    int stars = ConfigMap::MaxNumberStarNormal * (1 + int(StartGameData::selectedDifficulty));
    const MapDataUse use = GetConditionData();
    for (const auto& challenge : BaseData::Instance().GetAllLocalData<ChallengeData>(LocalDataType::ChallengeMode))
        if (challenge->MapId == StartGameData::selectedMapId)
            stars -= int(std::ranges::count_if(challenge->Conditions,
                                               [&](const ChallengeCondition& rule) { return !rule.IsPass(use); }));
    return stars;
}
