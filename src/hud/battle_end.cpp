#include "battle_end.h"

#include "after_battle.h"
#include "base/build_settings.h"
#include "base/chance.h"
#include "base/kest_analytics.h"
#include "base/online/outside_links.h"
#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/camera_controller.h"
#include "battle/conduct/challenge_rules.h"
#include "battle/enemies/base_enemy.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/map_controller.h"
#include "design/base_data.h"
#include "design/config_statics.h"
#include "design/goods/vip_service.h"
#include "player/base_user.h"
#include "player/event_data.h"
#include "player/heroes/hero_strength.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/saving/cloud_copy.h"
#include "screens/screen_stack.h"

#include <cmath>

REGISTER_COMPONENT(BattleEnd)

void BattleEnd::OnCreate() {
    BattleNews::StartGame.Add<&BattleEnd::SetHeroPrevious>(this);
    Battle::Decided.Add<&BattleEnd::Begin>(this);
    BattleNews::EnemyPassGate.Add<&BattleEnd::HandleEnemyPassGate>(this);
}

void BattleEnd::SetHeroPrevious() {
    m_heroesPrevious.clear();
    for (int id : Battle::Now().setup.heroes)
        if (const HeroItem* hero = Profile<Progress>().GetHeroItem(id)) m_heroesPrevious.push_back(*hero);
}

void BattleEnd::HandleEnemyPassGate(BaseEnemy* enemy) { m_lostTo[enemy->id] += enemy->cost; }

RewardGamePlayData BattleEnd::MakeData(bool isVictory) const {
    Battle& game = Battle::Now();
    RewardGamePlayData data;
    data.isVictory = isVictory;
    data.mapId = Battle::Now().setup.map;
    if (const MapItem* map = Profile<Progress>().GetMap(data.mapId)) data.starBefore = map->star;
    data.numberStar = Battle::Now().setup.mode == GameMode::CHALLENGE
                          ? ChallengeRules::Instance().GetChallengeStar(isVictory)
                          : CountStars(game.purse.CurrentHealth(), game.table.rate2Star, game.table.rate3Star) +
                                3 * int(Battle::Now().setup.difficulty);
    if (isVictory) game.purse.SetGemBonus(Chance::Range(game.table.minBonusGem, game.table.maxBonusGem + 1));
    const auto worst = std::ranges::max_element(m_lostTo, {}, [](const auto& one) { return one.second; });
    if (worst != m_lostTo.end()) data.worstEnemy = worst->first;
    data.gem = std::max(game.purse.Gem(), 0);  // a single drop may be negative, a battle never costs gems
    for (int id : Battle::Now().setup.heroes)
        if (const BaseHero* hero = HeroSpawner::GetHeroActive(id)) {
            const auto before = std::ranges::find(m_heroesPrevious, id, &HeroItem::id);
            data.listHero.push_back({hero->id, hero->level, double(hero->exp), hero->level, double(hero->exp)});
            if (before == m_heroesPrevious.end()) continue;
            data.listHero.back().levelBefore = before->level, data.listHero.back().expBefore = double(before->exp);
        }
    return data;
}

static bool IsTimeToRate(int map) {
    return Battle::Now().setup.difficulty == DifficultyType::NORMAL &&
           std::ranges::count(ConfigStatics::LEVEL_MAP_REQ_RATING, map + 1) &&
           !OutsideLinks::AddressOf(OutsideLink::STORE).empty() && !Profile<EventData>().DisableShowRating();
}

Routine BattleEnd::IEEndGame(bool isVictory) {
    co_await NextFrame();
    SoundManager::PlayMusicResult(isVictory);
    BattleNews::FinishGame.Raise(isVictory);
    co_await NextFrame();
    ScreenStack::Instance().BackToScreen();  // the pause popup or a question may still be open

    // All is granted before the player sees it: he may end the game now.
    RewardGamePlayData data = MakeData(isVictory);
    const bool isFirst = Profile<Progress>().CheckFirstUnlockMap(data.mapId, Battle::Now().setup.difficulty);
    if (isVictory && isFirst && IsTimeToRate(data.mapId)) showRateGameScene = true;
    Grant(data);

    co_await Seconds(Battle::Now().map->CalculateTimeDelayEndGame(isVictory));
    CameraController::Instance->SetCanZoomCamera(false);
    ShowResult(data);
}

void BattleEnd::ShowResult(const RewardGamePlayData& result) const {
    if (const auto other = otherResults.find(Battle::Now().setup.mode); other != otherResults.end())
        return other->second();
    RewardGamePlayData data = result;
    data.callback = [result](PopupCallbackType answer) { AfterBattle::GoOn(answer, &result, true); };
    const auto show = [data] { ScreenStack::Instance().PopUp("RewardPopupScene", data); };
    if (Battle::Now().setup.mode != GameMode::CAMPAIGN) return show();
    CampaignFinished.RaiseGuarded(data);
    const std::vector<HeroItem> heroes = GetHeroMaxLevelUpInGame();
    if (heroes.empty()) show();
    else ScreenStack::Instance().PopUp("HeroLevelUpScene", heroes, {}, [show](Screen*) { show(); });
}

std::vector<HeroItem> BattleEnd::GetHeroMaxLevelUpInGame() const {
    const int cap = BuildSettings::Instance().limitMaxLevelHero;
    std::vector<HeroItem> risen;
    for (const HeroItem& before : m_heroesPrevious)
        if (const HeroItem* hero = Profile<Progress>().GetHeroItem(before.id); before.level < cap && hero->level >= cap)
            risen.push_back(*hero);
    return risen;
}

void BattleEnd::Grant(RewardGamePlayData& data) {
    const GameMode mode = Battle::Now().setup.mode;
    Progress& info = Profile<Progress>();
    if (mode != GameMode::HERO_TRIAL)  // who fights on trial learns nothing
        for (const RewardGamePlayData::Hero& hero : data.listHero)
            if (HeroItem* own = info.GetHeroItem(hero.id)) {
                own->exp = std::max(own->exp, float(hero.exp));
                own->level = std::max(own->level, hero.level);
                HeroStrength::Update(hero.id);
            }

    const bool isCampaign = mode == GameMode::CAMPAIGN || mode == GameMode::CHALLENGE;
    Money& money = Profile<Money>();
    if (isCampaign || mode == GameMode::HERO_TRIAL) {
        data.gem = int(std::nearbyint(VipService::GetValueBonus(float(data.gem), VipBuffType::BonusCampaignGem)));
        Rewarding.RaiseGuarded(data);
        Rewards::AddData(BaseItem(0, std::max(data.gem, 0), int(ItemType::Gem)), true, "campaign");
    }
    if (isCampaign) {
        if (MapItem* map = info.GetMap(data.mapId); map && data.isVictory && map->star < data.numberStar) {
            if (map->star == 0) KestAnalytics::UnlockStage(data.mapId, Battle::Now().setup.difficulty);
            map->star = data.numberStar;
            money.RefreshData();  // counts the stars
        }
        const int stars = data.numberStar > 0 ? (data.numberStar - 1) % 3 + 1 : 0;
        KestAnalytics::StageEnd(data.mapId, Battle::Now().setup.difficulty, data.isVictory, stars);
    }
    info.SaveSoon();
    money.SaveSoon();
    if (data.mapId >= 1 && (mode == GameMode::CAMPAIGN || mode == GameMode::HERO_TRIAL))
        CloudCopy::AutoSave("[Campaign] Auto save when complete map " + std::to_string(data.mapId));
}
