#include "challenge_rules.h"

#include "base/types/tower_type.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/towers/base_tower.h"
#include "design/maps/map_tables.h"

void ChallengeRules::Init(GameMode mode) {
    m_use = {};
    BattleNews::NewTowerBuilt.Remove<&ChallengeRules::HandleNewTowerBuilt>(this);
    BattleNews::UpgradeTower.Remove<&ChallengeRules::HandleUpgradeTower>(this);
    BattleNews::UseItem.Remove<&ChallengeRules::HandleUseItem>(this);
    BattleNews::NewHeroSpawned.Remove<&ChallengeRules::HandleNewHeroSpawned>(this);
    if (mode != GameMode::CHALLENGE) return;
    BattleNews::NewTowerBuilt.Add<&ChallengeRules::HandleNewTowerBuilt>(this);
    BattleNews::UpgradeTower.Add<&ChallengeRules::HandleUpgradeTower>(this);
    BattleNews::UseItem.Add<&ChallengeRules::HandleUseItem>(this);
    BattleNews::NewHeroSpawned.Add<&ChallengeRules::HandleNewHeroSpawned>(this);
}

void ChallengeRules::Count(const BaseTower* tower, int number) {
    const std::map<TowerType, int MapDataUse::*> lines{{TowerType::Archer, &MapDataUse::archer},
                                                       {TowerType::Barrack, &MapDataUse::barrack},
                                                       {TowerType::Mage, &MapDataUse::mage},
                                                       {TowerType::Golem, &MapDataUse::golem}};
    const auto line = tower ? lines.find(TowerType(tower->id)) : lines.end();
    if (line != lines.end()) m_use.*line->second += number;
}

MapDataUse ChallengeRules::GetConditionData() const {
    MapDataUse use = m_use;
    use.heart = Battle::Now().purse.CurrentHealth();
    return use;
}

int ChallengeRules::GetChallengeStar(bool isVictory) const {
    if (!isVictory) return 0;
    int stars = ConfigMap::MaxNumberStarNormal * (1 + int(Battle::Now().setup.difficulty));
    const MapDataUse use = GetConditionData();
    for (const auto& challenge : Tables::challenges)
        if (challenge->mapId == Battle::Now().setup.map)
            stars -= int(std::ranges::count_if(challenge->conditions,
                                               [&](const ChallengeCondition& rule) { return !rule.IsPass(use); }));
    return stars;
}
