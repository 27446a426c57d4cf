#include "tree_golem_tower.h"

#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/poison_rock_throw.h"
#include "battle/tower_slot.h"
#include "golem_skills.h"
#include "tree_minion.h"

REGISTER_COMPONENT(TreeGolemTower)

void TreeGolemTower::InitTower(TowerSlot* slot) {
    CastingGolemTower::InitTower(slot);
    treeRallyModule.Rally(slot ? slot->defaultRallyPoint : Position());
}

void TreeGolemTower::UpdateManually() {
    CastingGolemTower::UpdateManually();
    const bool hasRoom = int(activeMinions.size()) < maxMinions;
    if (hasRoom && !isSilenced && IsBetweenThrows() && FindReadySkill<SeedThrowSkill>(0)) Cast(0);
}

void TreeGolemTower::ThrowSeed() {
    throwSeedSound.Play();
    TreeMinion* minion = nullptr;
    if (!inactiveMinions.empty()) {
        minion = inactiveMinions.back();
        inactiveMinions.pop_back();
        minion->GetNode().SetActive(true);
    } else if (const auto* original = World::Get().templates.Get<TreeMinion>(minionTemplate)) {
        minion = &Instantiate(*original, GetNode().Parent());
    }
    if (!minion) return;
    activeMinions.push_back(minion);
    minion->GetNode().SetPosition(FirePoint());
    minion->myTower = this;
    constexpr float kSeedFlight = 0.6f;
    minion->Init(kSeedFlight);
}

void TreeGolemTower::Attack() {
    const auto* poison = FindReadySkill<PoisonRockSkill>(1);
    if (!poison || !m_attackTarget) return CastingGolemTower::Attack();
    if (auto* bomb = BulletSpawner::GetBullet<PoisonRockThrow>(poisonBomb, FirePoint())) {
        bomb->poisonTime = poison->poisonTime[size_t(mySkills[1].level)];
        bomb->poisonDamagePerSec = poison->damagePerSec[size_t(mySkills[1].level)];
        bomb->Init(RollRangedDamage(), explosionRadius, kFlightTime, this, m_attackTarget);
    }
    StartCooldown(1);
}

void TreeGolemTower::ReturnMinion(TreeMinion& minion) {
    if (!std::erase(activeMinions, &minion)) return;
    inactiveMinions.push_back(&minion);
    minion.GetNode().Recycle();
}

void TreeGolemTower::ReturnToPool() {
    while (!activeMinions.empty()) ReturnMinion(*activeMinions.back());
    CastingGolemTower::ReturnToPool();
}

void TreeGolemTower::HandleOnRallyPointChosen(const Vec3& point, bool isAllowed) {
    if (!isAllowed) return;
    treeRallyModule.Rally(point);
    for (TreeMinion* minion : activeMinions) minion->SetNewRallyPoint(treeRallyModule.rallyPoint);
}
