#include "battle.h"

#include "design/config_statics.h"
#include "design/game_tables.h"
#include "player/profile.h"
#include "player/shop/purple_towers.h"

REGISTER_COMPONENT(Battle)

Battle& Battle::Current() {
    if (!s_current) Node::Make("Battle").Add<Battle>();
    return *s_current;
}

Node* Battle::RootNode() { return s_current && s_current->waveController ? &s_current->GetNode() : nullptr; }

void Battle::OnCreate() { s_current = this; }

void Battle::ReadWaves(const std::string& name) {
    mapWaves = MapWaves::Read(name, GameTables::Instance().configCodex.enemyCount);
    plan = WavePlan(mapWaves);
}

void Battle::Reset() {
    plan.SetStartedWaves(0);
    resources.Reset(mapWaves, setup.maxItemUses);
}

// A hero trial allows all towers. In other modes the player must own the purple branch of a tower line to build it.
bool Battle::CanBuild(int id, int level, int branch) const {
    if (setup.mode == GameMode::HERO_TRIAL) return true;
    constexpr int kLines = 4;
    if (id < kLines && branch == ConfigStatics::PURPLE_TOWER_BRANCH && !Profile<PurpleTowers>().Has(TowerType(id)))
        return false;
    return std::ranges::find(mapWaves.forbiddenTowers, ForbiddenTower{id, level, branch}) ==
           mapWaves.forbiddenTowers.end();
}

void Battle::Decide(bool isVictory) {
    if (m_isDecided) return;
    m_isDecided = true;
    Decided.Raise(isVictory);
}
