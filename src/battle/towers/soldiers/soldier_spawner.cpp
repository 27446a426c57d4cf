#include "soldier_spawner.h"

#include "battle/battle_events.h"

REGISTER_COMPONENT(SoldierSpawner)

SoldierSpawner& SoldierSpawner::Spawner() {
    if (!Instance) Node::Make("Soldiers").Add<SoldierSpawner>();
    return *Instance;
}

Soldier* SoldierSpawner::Template(int id) {
    return World::Get().templates.Get<Soldier>("Soldiers/soldier_" + std::to_string(id));
}

Soldier* SoldierSpawner::GetSoldier(int id) {
    SoldierSpawner& spawner = Spawner();
    if (auto& pool = spawner.m_pool[id]; !pool.empty()) {
        Soldier* soldier = pool.front();
        pool.pop_front();
        soldier->GetNode().SetActive(true);
        return soldier;
    }
    const Soldier* original = Template(id);
    if (!original) return nullptr;
    Soldier* soldier = &Instantiate(*original, &spawner.GetNode());
    BattleEvents::SoldierObjectCreated.Raise(soldier);
    return soldier;
}

void SoldierSpawner::ReturnSoldier(Soldier* soldier) {
    if (!soldier->GetNode().IsActiveSelf()) return;
    soldier->LeaveFight();
    soldier->GetNode().Recycle();
    if (soldier->id >= 0) Spawner().m_pool[soldier->id].push_back(soldier);
    else soldier->GetNode().Destroy();
}
