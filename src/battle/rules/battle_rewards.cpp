#include "battle_rewards.h"

#include "base/kest_analytics.h"
#include "base/random.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemies/base_enemy.h"
#include "battle/heroes/hero_spawner.h"
#include "challenge_rules.h"
#include "design/goods/vip_service.h"
#include "player/analytics_data.h"
#include "player/codex_progress.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/saving/cloud_copy.h"

#include <cmath>

REGISTER_COMPONENT(BattleRewards)

void BattleRewards::OnCreate() {
    BattleEvents::StartGame.Add<&BattleRewards::StoreHeroesBefore>(this);
    BattleEvents::EnemyEscaped.Add<&BattleRewards::HandleEnemyEscaped>(this);
    Battle::Decided.Add<&BattleRewards::StartGranting>(this);
}

void BattleRewards::StoreHeroesBefore() {
    m_heroesBefore.clear();
    if (Battle::Current().setup.mode == GameMode::HERO_TRIAL) return;  // its heroes are lent and gain no experience
    for (int id : Battle::Current().setup.heroes)
        if (const HeroItem* hero = Profile<Progress>().GetHeroItem(id)) m_heroesBefore.push_back(*hero);
}

void BattleRewards::HandleEnemyEscaped(BaseEnemy* enemy) {
    m_livesLostTo[enemy->id] += enemy->livesLost;
    if (enemy->IsType(UnitType::BOSS)) m_escapedBoss = enemy->id;
}

Routine BattleRewards::GrantingRewards(bool isVictory) {
    co_await NextFrame();
    BattleEvents::FinishGame.Raise(isVictory);
    co_await NextFrame();
    BattleResult result = MakeResult(isVictory);
    Grant(result);
    const bool isCup = Battle::Current().setup.mode == GameMode::TOURNAMENT;
    if (isVictory && !isCup) BattleEvents::CompleteMap.RaiseGuarded(result.mapId, result.stars);
    Granted.RaiseGuarded(result);
}

BattleResult BattleRewards::MakeResult(bool isVictory) const {
    Battle& battle = Battle::Current();
    BattleResult result;
    result.isVictory = isVictory;
    result.mapId = battle.setup.mapId;
    if (const MapItem* map = Profile<Progress>().GetMap(result.mapId)) result.starsBefore = map->stars;
    if (battle.setup.mode == GameMode::CHALLENGE) {
        result.stars = ChallengeRules::Instance().CountStars(isVictory);
    } else {
        const MapWaves& table = battle.mapWaves;
        result.stars = CountStars(battle.resources.Lives(), table.livesFor2Stars, table.livesFor3Stars) +
                       3 * int(battle.setup.difficulty);
    }
    if (isVictory)
        battle.resources.AddGems(Random::Range(battle.mapWaves.minBonusGem, battle.mapWaves.maxBonusGem + 1));
    const auto costliest = std::ranges::max_element(m_livesLostTo, {}, [](const auto& entry) { return entry.second; });
    if (costliest != m_livesLostTo.end()) result.costliestEnemy = costliest->first;
    result.escapedBoss = m_escapedBoss;
    result.gems = battle.resources.Gems();
    for (int id : battle.setup.heroes) {
        const BaseHero* hero = HeroSpawner::FindActiveHero(id);
        if (!hero) continue;
        const auto before = std::ranges::find(m_heroesBefore, id, &HeroItem::id);
        const bool isKnown = before != m_heroesBefore.end();
        result.heroes.push_back({.id = id,
                                 .level = hero->level,
                                 .exp = double(hero->exp),
                                 .levelBefore = isKnown ? before->level : hero->level,
                                 .expBefore = double(isKnown ? before->exp : hero->exp)});
    }
    return result;
}

static void GrantHeroExp(BattleResult& result) {
    for (BattleResult::Hero& hero : result.heroes)
        if (HeroItem* owned = Profile<Progress>().GetHeroItem(hero.id)) {
            owned->exp = std::max(owned->exp, float(hero.exp));
            owned->level = std::max(owned->level, hero.level);
            hero.exp = double(owned->exp);  // the first tutorial may have raised the level meanwhile
            hero.level = owned->level;
        }
}

static void GrantStars(const BattleResult& result) {
    const DifficultyType difficulty = Battle::Current().setup.difficulty;
    MapItem* map = Profile<Progress>().GetMap(result.mapId);
    const int stars = std::max(result.stars - 3 * int(difficulty), 0);
    if (map && result.isVictory && map->stars < result.stars) {
        const bool isFirst = std::exchange(map->stars, result.stars) == 0;
        if (isFirst) {
            KestAnalytics::LogStageUnlock(result.mapId, difficulty, stars);
            AnalyticsData::ReportFurthestMap();
        }
        Profile<Money>().RefreshData();          // depends on the stars
        Profile<CodexProgress>().RefreshData();  // unlocks the enemies of this map
    }
    KestAnalytics::LogStageEnd(result.mapId, difficulty, result.isVictory, stars);
}

void BattleRewards::Grant(BattleResult& result) {
    const GameMode mode = Battle::Current().setup.mode;
    const bool isCampaign = mode == GameMode::CAMPAIGN || mode == GameMode::CHALLENGE;
    if (mode != GameMode::HERO_TRIAL) GrantHeroExp(result);  // heroes on trial gain no experience
    if (isCampaign || mode == GameMode::HERO_TRIAL) {
        result.gems = int(std::nearbyint(VipService::WithBuff(float(result.gems), VipBuffType::BonusCampaignGem)));
        BeforeGrant.RaiseGuarded(result);
        Rewards::Give(BaseItem(0, std::max(result.gems, 0), int(ItemType::Gem)), true, "campaign");
    }
    if (isCampaign) GrantStars(result);
    Profile<Progress>().SaveSoon();
    Profile<Money>().SaveSoon();
    if (result.mapId >= 1 && (mode == GameMode::CAMPAIGN || mode == GameMode::HERO_TRIAL))
        CloudCopy::AutoSave("[Campaign] Auto save when complete map " + std::to_string(result.mapId));
}
