#include "battle_summary.h"

#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemies/base_enemy.h"
#include "battle/towers/archer.h"
#include "battle/towers/golem_tower.h"
#include "battle/towers/mage.h"
#include "battle/towers/mage_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "features/worldmap/hub_hooks.h"
#include "player/analytics_data.h"
#include "player/profile.h"

#include <numeric>

int BattleSummary::KillsOf(int enemyId) const {
    if (enemyId < 0) return std::accumulate(kills.begin(), kills.end(), 0);
    return size_t(enemyId) < kills.size() ? kills[size_t(enemyId)] : 0;
}

static BattleSummary::Killer KillerType(const BaseUnit* killer) {
    if (dynamic_cast<const Archer*>(killer)) return BattleSummary::ARCHER;
    if (dynamic_cast<const Soldier*>(killer)) return BattleSummary::SOLDIER;
    if (dynamic_cast<const Mage*>(killer)) return BattleSummary::MAGE;
    if (dynamic_cast<const GolemTower*>(killer)) return BattleSummary::GOLEM;
    return BattleSummary::OTHER;
}

// Counts battles in a row in which no hero has died.
static void UpdateSurvivalStreak(const BattleSummary& summary) {
    AnalyticsData& data = Profile<AnalyticsData>();
    const bool haveAllSurvived = !summary.isAnyHeroDead && !Battle::Current().setup.heroes.empty();
    data.battlesWithoutHeroDeath = haveAllSurvived ? data.battlesWithoutHeroDeath + 1 : 0;
    data.SaveSoon();
}

namespace {

struct Listener : Engine::Tracked {
    std::optional<BattleSummary> summary;

    Listener() {
        BattleEvents::StartGame.Add<&Listener::Begin>(this);
        BattleEvents::FinishGame.Add<&Listener::Finish>(this);
        BattleEvents::EnemyKilled.Add<&Listener::OnKill>(this);
        BattleEvents::WaveCalled.Add<&Listener::OnWave>(this);
        BattleEvents::NewTowerBuilt.Add<&Listener::OnBuilt>(this);
        BattleEvents::SellTower.Add<&Listener::OnSold>(this);
        BattleEvents::HeroKilled.Add<&Listener::OnHeroKilled>(this);
    }
    void Begin() {
        EndBattle(BattleSummary::LEFT);
        summary.emplace();
    }
    void Finish(bool isVictory) { EndBattle(isVictory ? BattleSummary::WON : BattleSummary::LOST); }
    void EndBattle(BattleSummary::End end) {
        if (!summary) return;
        BattleSummary finished = *std::exchange(summary, std::nullopt);
        finished.end = end;
        if (finished.WasFinished()) UpdateSurvivalStreak(finished);
        BattleSummary::Ended.RaiseGuarded(finished);
    }

    void OnKill(BaseEnemy* enemy, BaseUnit* killer) {
        if (!summary || !enemy || enemy->id < 0) return;
        const size_t id = size_t(enemy->id);
        if (id >= summary->kills.size()) summary->kills.resize(id + 1);
        ++summary->kills[id];
        ++summary->killsBy[KillerType(killer)];
    }
    void OnWave(int secondsEarly) {
        const bool isFirst = Battle::Current().plan.StartedWaves() == 1;  // the first wave always waits for the player
        if (summary && secondsEarly <= 0 && !isFirst) ++summary->wavesNotCalledEarly;
    }
    void OnBuilt(BaseTower* tower) {
        if (!summary) return;
        ++summary->towersBuilt;
        if (const auto* mages = dynamic_cast<const MageTower*>(tower)) summary->mageTowers.push_back(mages->TableRow());
    }
    void OnSold(BaseTower*) {
        if (summary) ++summary->towersSold;
    }
    void OnHeroKilled(BaseUnit*) {
        if (summary) summary->isAnyHeroDead = true;
    }
} listener;

}  // namespace

// Ends a battle that the player has left through the pause menu. It counts for the day on which it began, so this runs
// before the quests of a new day begin.
static const HubHooks::PeriodicRefresh abandonedBattle(-1, [] { listener.EndBattle(BattleSummary::LEFT); });
