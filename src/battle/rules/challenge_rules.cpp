#include "challenge_rules.h"

#include "base/types/tower_type.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/towers/base_tower.h"
#include "design/maps/map_tables.h"

void ChallengeRules::Init(GameMode mode) {
    m_usage = {};
    BattleEvents::NewTowerBuilt.Remove<&ChallengeRules::HandleNewTowerBuilt>(this);
    BattleEvents::UpgradeTower.Remove<&ChallengeRules::HandleUpgradeTower>(this);
    BattleEvents::UseItem.Remove<&ChallengeRules::HandleUseItem>(this);
    BattleEvents::NewHeroSpawned.Remove<&ChallengeRules::HandleNewHeroSpawned>(this);
    if (mode != GameMode::CHALLENGE) return;
    BattleEvents::NewTowerBuilt.Add<&ChallengeRules::HandleNewTowerBuilt>(this);
    BattleEvents::UpgradeTower.Add<&ChallengeRules::HandleUpgradeTower>(this);
    BattleEvents::UseItem.Add<&ChallengeRules::HandleUseItem>(this);
    BattleEvents::NewHeroSpawned.Add<&ChallengeRules::HandleNewHeroSpawned>(this);
}

void ChallengeRules::Count(const BaseTower* tower, int number) {
    const std::map<TowerType, int BattleUsage::*> lines{{TowerType::Archer, &BattleUsage::archer},
                                                        {TowerType::Barrack, &BattleUsage::barrack},
                                                        {TowerType::Mage, &BattleUsage::mage},
                                                        {TowerType::Golem, &BattleUsage::golem}};
    const auto line = tower ? lines.find(TowerType(tower->id)) : lines.end();
    if (line != lines.end()) m_usage.*line->second += number;
}

BattleUsage ChallengeRules::Usage() const {
    BattleUsage use = m_usage;
    use.heart = Battle::Current().resources.Lives();
    return use;
}

int ChallengeRules::CountStars(bool isVictory) const {
    if (!isVictory) return 0;
    int stars = ConfigMap::MaxNormalStars * (1 + int(Battle::Current().setup.difficulty));
    const BattleUsage use = Usage();
    for (const auto& challenge : Tables::challenges)
        if (challenge->mapId == Battle::Current().setup.mapId)
            stars -= int(std::ranges::count_if(challenge->conditions,
                                               [&](const ChallengeCondition& rule) { return !rule.IsMet(use); }));
    return stars;
}
