#include "spoils.h"

#include "base/chance.h"
#include "base/kest_analytics.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/enemies/base_enemy.h"
#include "battle/heroes/hero_spawner.h"
#include "challenge_rules.h"
#include "design/goods/vip_service.h"
#include "player/analytics_data.h"
#include "player/guide.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/saving/cloud_copy.h"

#include <cmath>

REGISTER_COMPONENT(Spoils)

void Spoils::OnCreate() {
    BattleNews::StartGame.Add<&Spoils::RememberHeroes>(this);
    BattleNews::EnemyPassGate.Add<&Spoils::HandleEnemyPassGate>(this);
    Battle::Decided.Add<&Spoils::Begin>(this);
}

void Spoils::RememberHeroes() {
    m_heroesBefore.clear();
    if (Battle::Now().setup.mode == GameMode::HERO_TRIAL) return;  // lent heroes: his own learn nothing
    for (int id : Battle::Now().setup.heroes)
        if (const HeroItem* hero = Profile<Progress>().GetHeroItem(id)) m_heroesBefore.push_back(*hero);
}

void Spoils::HandleEnemyPassGate(BaseEnemy* enemy) {
    m_lostTo[enemy->id] += enemy->cost;
    if (enemy->IsType(UnitType::BOSS)) m_escapedBoss = enemy->id;
}

Routine Spoils::Settling(bool isVictory) {
    co_await NextFrame();
    BattleNews::FinishGame.Raise(isVictory);
    co_await NextFrame();
    BattleResult result = Count(isVictory);
    Grant(result);
    const bool isOfMap = Battle::Now().setup.mode != GameMode::TOURNAMENT;
    if (isVictory && isOfMap) BattleNews::CompleteMap.RaiseGuarded(result.mapId, result.numberStar);
    Granted.RaiseGuarded(result);
}

BattleResult Spoils::Count(bool isVictory) const {
    Battle& battle = Battle::Now();
    BattleResult result;
    result.isVictory = isVictory;
    result.mapId = battle.setup.map;
    if (const MapItem* map = Profile<Progress>().GetMap(result.mapId)) result.starBefore = map->star;
    result.numberStar = battle.setup.mode == GameMode::CHALLENGE
                            ? ChallengeRules::Instance().GetChallengeStar(isVictory)
                            : CountStars(battle.purse.CurrentHealth(), battle.table.rate2Star, battle.table.rate3Star) +
                                  3 * int(battle.setup.difficulty);
    if (isVictory) battle.purse.AddGem(Chance::Range(battle.table.minBonusGem, battle.table.maxBonusGem + 1));
    const auto worst = std::ranges::max_element(m_lostTo, {}, [](const auto& one) { return one.second; });
    if (worst != m_lostTo.end()) result.worstEnemy = worst->first;
    result.escapedBoss = m_escapedBoss;
    result.gem = battle.purse.Gem();
    for (int id : battle.setup.heroes)
        if (const BaseHero* hero = HeroSpawner::GetHeroActive(id)) {
            const auto before = std::ranges::find(m_heroesBefore, id, &HeroItem::id);
            result.listHero.push_back({hero->id, hero->level, double(hero->exp), hero->level, double(hero->exp)});
            if (before == m_heroesBefore.end()) continue;
            result.listHero.back().levelBefore = before->level, result.listHero.back().expBefore = double(before->exp);
        }
    return result;
}

static void TeachHeroes(const BattleResult& result) {
    for (const BattleResult::Hero& hero : result.listHero)
        if (HeroItem* own = Profile<Progress>().GetHeroItem(hero.id)) {
            own->exp = std::max(own->exp, float(hero.exp));
            own->level = std::max(own->level, hero.level);
        }
}

static void GiveStars(const BattleResult& result) {
    const DifficultyType difficulty = Battle::Now().setup.difficulty;
    MapItem* map = Profile<Progress>().GetMap(result.mapId);
    const int stars = std::max(result.numberStar - 3 * int(difficulty), 0);
    if (map && result.isVictory && map->star < result.numberStar) {
        const bool isFirst = std::exchange(map->star, result.numberStar) == 0;
        if (isFirst) KestAnalytics::UnlockStage(result.mapId, difficulty, stars), AnalyticsData::TellFurthestMap();
        Profile<Money>().RefreshData();  // counts the stars
        Profile<Guide>().RefreshData();  // whom he has beaten here is no longer new
    }
    KestAnalytics::StageEnd(result.mapId, difficulty, result.isVictory, stars);
}

void Spoils::Grant(BattleResult& result) {
    const GameMode mode = Battle::Now().setup.mode;
    const bool isCampaign = mode == GameMode::CAMPAIGN || mode == GameMode::CHALLENGE;
    if (mode != GameMode::HERO_TRIAL) TeachHeroes(result);  // who fights on trial learns nothing
    if (isCampaign || mode == GameMode::HERO_TRIAL) {
        result.gem = int(std::nearbyint(VipService::WithBuff(float(result.gem), VipBuffType::BonusCampaignGem)));
        Rewarding.RaiseGuarded(result);
        Rewards::AddData(BaseItem(0, std::max(result.gem, 0), int(ItemType::Gem)), true, "campaign");
    }
    if (isCampaign) GiveStars(result);
    Profile<Progress>().SaveSoon(), Profile<Money>().SaveSoon();
    if (result.mapId >= 1 && (mode == GameMode::CAMPAIGN || mode == GameMode::HERO_TRIAL))
        CloudCopy::AutoSave("[Campaign] Auto save when complete map " + std::to_string(result.mapId));
}
