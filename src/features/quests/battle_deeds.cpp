#include "battle_deeds.h"

#include "battle/battle.h"
#include "battle/battle_news.h"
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

int BattleDeeds::KillsOf(int enemyId) const {
    if (enemyId < 0) return std::accumulate(kills.begin(), kills.end(), 0);
    return size_t(enemyId) < kills.size() ? kills[size_t(enemyId)] : 0;
}

static BattleDeeds::Killer KindOf(const BaseUnit* killer) {
    if (dynamic_cast<const Archer*>(killer)) return BattleDeeds::ARCHER;
    if (dynamic_cast<const Soldier*>(killer)) return BattleDeeds::SOLDIER;
    if (dynamic_cast<const Mage*>(killer)) return BattleDeeds::MAGE;
    if (dynamic_cast<const GolemTower*>(killer)) return BattleDeeds::GOLEM;
    return BattleDeeds::OTHER;
}

// Battles in a row that all heroes survived.
static void CountSurvival(const BattleDeeds& deeds) {
    AnalyticsData& data = Profile<AnalyticsData>();
    const bool haveAllSurvived = !deeds.isAnyHeroDead && !Battle::Now().setup.heroes.empty();
    data.passMapHeroNotDeads = haveAllSurvived ? data.passMapHeroNotDeads + 1 : 0;
    data.SaveSoon();
}

namespace {

struct Watch : Engine::Tracked {
    std::optional<BattleDeeds> deeds;

    Watch() {
        BattleNews::StartGame.Add<&Watch::Begin>(this);
        BattleNews::FinishGame.Add<&Watch::Finish>(this);
        BattleNews::UnitKillAnEnemy.Add<&Watch::OnKill>(this);
        BattleNews::WaveCalled.Add<&Watch::OnWave>(this);
        BattleNews::NewTowerBuilt.Add<&Watch::OnBuilt>(this);
        BattleNews::SellTower.Add<&Watch::OnSold>(this);
        BattleNews::HeroKilled.Add<&Watch::OnHeroKilled>(this);
    }
    void Begin() {
        Close(BattleDeeds::LEFT);
        deeds.emplace();
    }
    void Finish(bool isVictory) { Close(isVictory ? BattleDeeds::WON : BattleDeeds::LOST); }
    void Close(BattleDeeds::End end) {
        if (!deeds) return;
        BattleDeeds done = *std::exchange(deeds, std::nullopt);
        done.end = end;
        if (done.WasFoughtOut()) CountSurvival(done);
        BattleDeeds::Ended.RaiseGuarded(done);
    }

    void OnKill(BaseEnemy* enemy, BaseUnit* killer) {
        if (!deeds || !enemy || enemy->id < 0) return;
        const size_t id = size_t(enemy->id);
        if (id >= deeds->kills.size()) deeds->kills.resize(id + 1);
        ++deeds->kills[id];
        ++deeds->killsBy[KindOf(killer)];
    }
    void OnWave(int secondsEarly) {
        const bool isFirst = Battle::Now().plan.CurrentWave() == 1;  // it waits for him
        if (deeds && secondsEarly <= 0 && !isFirst) ++deeds->wavesOnTheirOwn;
    }
    void OnBuilt(BaseTower* tower) {
        if (!deeds) return;
        ++deeds->towersBuilt;
        if (const auto* mages = dynamic_cast<const MageTower*>(tower)) deeds->mageTowers.push_back(mages->GetTowerId());
    }
    void OnSold(BaseTower*) {
        if (deeds) ++deeds->towersSold;
    }
    void OnHeroKilled(BaseUnit*) {
        if (deeds) deeds->isAnyHeroDead = true;
    }
} watch;

}  // namespace

// The player has left it by the pause menu. It counts for the day on which it began, so it comes before the new one.
static const HubHooks::Day left(-1, [] { watch.Close(BattleDeeds::LEFT); });
