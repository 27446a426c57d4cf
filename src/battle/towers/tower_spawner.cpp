#include "tower_spawner.h"

#include "battle/battle_events.h"
#include "battle/tower_slot.h"

REGISTER_COMPONENT(TowerSpawner)

static std::string TemplateName(int id, int level, int branch) {
    return "Towers/tower_" + std::to_string(id) + "_" + std::to_string(level) + "_" + std::to_string(branch);
}

void TowerSpawner::OnCreate() {
    Instance = this;
    InitTemplates();
}

TowerSpawner& TowerSpawner::Spawner() {
    if (!Instance) Node::Make("Towers").Add<TowerSpawner>();
    return *Instance;
}

std::vector<BaseTower*> TowerSpawner::Templates() {
    auto& templates = World::Get().templates;
    std::vector<BaseTower*> towers;
    for (int id = 0; id < kIds; ++id)
        for (int level = 0; level < kLevels; ++level)
            for (int branch = 0; branch < kBranches; ++branch)
                if (const std::string name = TemplateName(id, level, branch); templates.Has(name))
                    if (BaseTower* tower = templates.Get<BaseTower>(name)) towers.push_back(tower);
    return towers;
}

void TowerSpawner::InitTemplates() {
    const std::vector<BaseTower*> towers = Templates();
    for (BaseTower* tower : towers)
        for (const UnitSkill& unitSkill : tower->mySkills)
            if (unitSkill.skill) unitSkill.skill->ReadSkillData();
    for (BaseTower* tower : towers) tower->InitData();
}

BaseTower* TowerSpawner::GetTower(int id, int level, int branch) {
    TowerSpawner& spawner = Spawner();
    auto& pool = spawner.m_pool[{id, level, branch}];
    BaseTower* tower = nullptr;
    if (!pool.empty()) {
        tower = pool.back();
        pool.pop_back();
    } else if (auto* original = World::Get().templates.Get<BaseTower>(TemplateName(id, level, branch))) {
        tower = &Instantiate(*original, &spawner.GetNode());
        BattleEvents::TowerObjectCreated.Raise(tower);
    }
    if (!tower) return nullptr;
    tower->GetNode().SetActive(true);
    spawner.m_active.push_back(tower);
    return tower;
}

void TowerSpawner::ReturnTower(BaseTower* tower) {
    TowerSpawner& spawner = Spawner();
    if (!std::erase(spawner.m_active, tower)) return;
    tower->canAttack = false;
    tower->isUnsellable = false;
    tower->GetNode().Recycle();
    spawner.m_pool[{tower->id, tower->level, tower->branch}].push_back(tower);
}

void TowerSpawner::RemovePreview(TowerSlot& slot) {
    if (!slot.myTower || slot.myTower->IsBuilt()) return;
    ReturnTower(slot.myTower);
    slot.myTower = nullptr;
}

BaseTower* TowerSpawner::BasicTower(int id) { return World::Get().templates.Get<BaseTower>(TemplateName(id, 0, 0)); }
