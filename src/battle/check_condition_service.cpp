#include "check_condition_service.h"

#include "base/types/tower_type.h"
#include "battle/towers/base_tower.h"
#include "design/base_data.h"
#include "event_manager.h"
#include "game_data.h"
#include "start_game_data.h"

void CheckConditionService::Init(GameMode mode) {
    m_use = {};
    EventManager::NewTowerBuilt.Remove<&CheckConditionService::HandleNewTowerBuilt>(this);
    EventManager::UpgradeTower.Remove<&CheckConditionService::HandleUpgradeTower>(this);
    EventManager::UseItem.Remove<&CheckConditionService::HandleUseItem>(this);
    EventManager::NewHeroSpawned.Remove<&CheckConditionService::HandleNewHeroSpawned>(this);
    if (mode != GameMode::CHALLENGE) return;
    EventManager::NewTowerBuilt.Add<&CheckConditionService::HandleNewTowerBuilt>(this);
    EventManager::UpgradeTower.Add<&CheckConditionService::HandleUpgradeTower>(this);
    EventManager::UseItem.Add<&CheckConditionService::HandleUseItem>(this);
    EventManager::NewHeroSpawned.Add<&CheckConditionService::HandleNewHeroSpawned>(this);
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
    use.Heart = Gameplay::GameData::Instance().CurrentHealth();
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
