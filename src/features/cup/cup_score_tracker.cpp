#include "cup_score_tracker.h"

#include "base/kest_analytics.h"
#include "base/start_step.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemies/base_enemy.h"
#include "battle/rules/loading_overlay.h"
#include "cup_data.h"
#include "cup_service.h"
#include "hud/battle_end.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "screens/screen_stack.h"

static const StartStep cupStartStep(900, "cup", [] { CupScoreTracker::Instance(); });

CupScoreTracker::CupScoreTracker() {
    BattleEvents::StartGame.Add<&CupScoreTracker::OnStart>(this);
    BattleEvents::WaveCalled.Add<&CupScoreTracker::OnWave>(this);
    BattleEvents::EnemyKilled.Add<&CupScoreTracker::OnKill>(this);
    BattleEvents::FinishGame.Add<&CupScoreTracker::OnFinish>(this);
    BattleEnd::customResults[GameMode::TOURNAMENT] = &CupScoreTracker::ShowResult;
}

void CupScoreTracker::OnStart() {
    m_isActive = Battle::Current().setup.mode == GameMode::TOURNAMENT;
    if (!m_isActive) return;
    CupService& cup = CupService::Instance();
    m_result = {};
    m_result.season = std::max(cup.Season(), 1);
    m_result.heroes = Battle::Current().setup.heroes;
    for (const int id : m_result.heroes)
        if (const HeroItem* hero = Profile<Progress>().GetHeroItem(id)) m_result.skins[id] = hero->SelectedSkin();
    m_startTime = World::Get().clock.now;
    scoreChanged.RaiseGuarded(0);
    KestAnalytics::LogEvent("tournament_play");
    // The battle waits for the server's permission. An answer that arrives after the player has left the battle is
    // ignored.
    LoadingOverlay::isStartBlocked = true;
    cup.BeginBattle([battle = Ref<Battle>(&Battle::Current())](const std::string& refusal) {
        if (!battle) return;
        if (refusal.empty()) LoadingOverlay::isStartBlocked = false;
        else if (LoadingOverlay::current) LoadingOverlay::current->Abort(refusal);
    });
}

void CupScoreTracker::AddScore(int points) {
    m_result.score = int(std::min<int64_t>(int64_t(m_result.score) + points, INT32_MAX));
    scoreChanged.RaiseGuarded(m_result.score);
}

void CupScoreTracker::OnWave(int secondsEarly) {
    if (!m_isActive) return;
    ++m_result.waves;
    m_result.secondsEarly += secondsEarly;
    AddScore(CupService::Instance().Rules().score.perSecondEarly * secondsEarly);
}

void CupScoreTracker::OnKill(BaseEnemy* enemy, BaseUnit*) {
    if (!m_isActive || !enemy) return;
    ++m_result.kills[enemy->id];
    const auto& perEnemy = CupService::Instance().Rules().score.perEnemy;
    if (const auto points = perEnemy.find(enemy->id); points != perEnemy.end()) AddScore(points->second);
}

void CupScoreTracker::OnFinish(bool) {
    if (!std::exchange(m_isActive, false)) return;
    m_result.duration = int(World::Get().clock.now - m_startTime);
    m_result.gems = std::max(Battle::Current().resources.Gems(), 0);
    if (m_result.score > 0) {
        Profile<CupData>().StoreResult(m_result);
        Rewards::Give(BaseItem(0, m_result.gems, int(ItemType::Gem)), true, "tournament_play");
    }
    KestAnalytics::LogEvent("tournament_score_map",
                            {{"score", m_result.score}, {"wave", m_result.waves}, {"time", m_result.duration}});
}

void CupScoreTracker::ShowResult() { ScreenStack::Instance().PopUp(Instance().m_result); }
