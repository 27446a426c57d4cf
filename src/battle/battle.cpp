#include "battle.h"

#include "design/config_statics.h"
#include "design/game_tables.h"
#include "player/profile.h"
#include "player/shop/purple_towers.h"

REGISTER_COMPONENT(Battle)

Battle& Battle::Now() {
    if (!s_now) Node::Make("Battle").Add<Battle>();
    return *s_now;
}

Node* Battle::Scene() { return s_now && s_now->waveController ? &s_now->GetNode() : nullptr; }

void Battle::OnCreate() { s_now = this; }

void Battle::ReadWaves(const std::string& name) {
    table = MapWaves::Read(name, GameTables::Instance().configGuide.maxNumberEnemy);
    plan = WavePlan(table);
}

void Battle::Begin() {
    plan.SetCurrentWave(0);
    purse.Fill(table, setup.items);
}

// A trial shows what a hero can do: all towers are there. The purple branch of a line must be the player's.
bool Battle::MayBuild(int id, int level, int branch) const {
    if (setup.mode == GameMode::HERO_TRIAL) return true;
    constexpr int kLines = 4;
    if (id < kLines && branch == ConfigStatics::TOWER_BRANCH_INDEX_2 && !Profile<PurpleTowers>().Has(TowerType(id)))
        return false;
    return std::ranges::find(table.locks, TowerInfo{id, level, branch}) == table.locks.end();
}

void Battle::Decide(bool isVictory) {
    if (!std::exchange(m_isDecided, true)) Decided.Raise(isVictory);
}
