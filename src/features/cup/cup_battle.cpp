#include "cup_battle.h"

#include "base/kest_analytics.h"
#include "base/start_step.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/conduct/curtain.h"
#include "battle/enemies/base_enemy.h"
#include "cup_data.h"
#include "cup_service.h"
#include "hud/battle_end.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "screens/screen_stack.h"

static const StartStep listens(900, "cup", [] { CupBattle::Instance(); });

CupBattle::CupBattle() {
    BattleNews::StartGame.Add<&CupBattle::OnStart>(this);
    BattleNews::WaveCalled.Add<&CupBattle::OnWave>(this);
    BattleNews::UnitKillAnEnemy.Add<&CupBattle::OnKill>(this);
    BattleNews::FinishGame.Add<&CupBattle::OnFinish>(this);
    BattleEnd::otherResults[GameMode::TOURNAMENT] = &CupBattle::ShowResult;
}

void CupBattle::OnStart() {
    m_counts = Battle::Now().setup.mode == GameMode::TOURNAMENT;
    if (!m_counts) return;
    CupService& cup = CupService::Instance();
    m_result = {};
    m_result.season = std::max(cup.Season(), 1);
    m_result.heroes = Battle::Now().setup.heroes;
    for (const int id : m_result.heroes)
        if (const HeroItem* hero = Profile<Progress>().GetHeroItem(id)) m_result.skins[id] = hero->GetSkinSelectedId();
    m_begin = World::Get().clock.now;
    scoreChanged.RaiseGuarded(0);
    KestAnalytics::LogEvent("tournament_play");
    // He begins with the server's word. A late one is not about the battle that he fights by now.
    Curtain::isHeld = true;
    cup.BeginBattle([battle = Ref<Battle>(&Battle::Now())](const std::string& refusal) {
        if (!battle) return;
        if (refusal.empty()) Curtain::isHeld = false;
        else if (Curtain::current) Curtain::current->Leave(refusal);
    });
}

void CupBattle::AddScore(int points) {
    m_result.score = int(std::min<int64_t>(int64_t(m_result.score) + points, INT32_MAX));
    scoreChanged.RaiseGuarded(m_result.score);
}

void CupBattle::OnWave(int secondsEarly) {
    if (!m_counts) return;
    ++m_result.waves;
    m_result.secondsEarly += secondsEarly;
    AddScore(CupService::Instance().Rules().score.forEachSecond * secondsEarly);
}

void CupBattle::OnKill(BaseEnemy* enemy, BaseUnit*) {
    if (!m_counts || !enemy) return;
    ++m_result.beaten[enemy->id];
    const auto& worth = CupService::Instance().Rules().score.enemies;
    if (const auto points = worth.find(enemy->id); points != worth.end()) AddScore(points->second);
}

void CupBattle::OnFinish(bool) {
    if (!std::exchange(m_counts, false)) return;
    m_result.seconds = int(World::Get().clock.now - m_begin);
    m_result.gems = std::max(Battle::Now().purse.Gem(), 0);
    if (m_result.score > 0) {
        Profile<CupData>().Keep(m_result);
        Rewards::AddData(BaseItem(0, m_result.gems, int(ItemType::Gem)), true, "tournament_play");
    }
    KestAnalytics::LogEvent("tournament_score_map", {{"score", std::to_string(m_result.score)},
                                                     {"wave", std::to_string(m_result.waves)},
                                                     {"time", std::to_string(m_result.seconds)}});
}

void CupBattle::ShowResult() {
    ScreenStack::Instance().PopUp(Instance().m_result, [] { ScreenStack::Instance().GoHome(); });
}
