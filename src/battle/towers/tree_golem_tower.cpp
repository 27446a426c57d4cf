#include "tree_golem_tower.h"

#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/poison_rock_throw.h"
#include "battle/tower_point_controller.h"
#include "golem_skills.h"
#include "tree_minion.h"

REGISTER_COMPONENT(TreeGolemTower)

void TreeGolemTower::InitTower(TowerPointController* point) {
    CastingGolemTower::InitTower(point);
    treeRallyModule.Rally(point ? point->defaultPos : Position());
}

void TreeGolemTower::UpdateManually() {
    CastingGolemTower::UpdateManually();
    const bool hasRoom = int(activeMinion.size()) < maxMinion;
    if (hasRoom && !isSilent && IsBetweenThrows() && Castable<SeedThrowSkill>(0)) Cast(0);
}

void TreeGolemTower::ThrowSeed() {
    throwSeedSound.Play();
    TreeMinion* minion = nullptr;
    if (!inactiveMinion.empty()) {
        minion = inactiveMinion.back();
        inactiveMinion.pop_back();
        minion->GetNode().SetActive(true);
    } else if (const auto* original = World::Get().templates.Get<TreeMinion>(myMinion)) {
        minion = &Instantiate(*original, GetNode().Parent());
    }
    if (!minion) return;
    activeMinion.push_back(minion);
    minion->GetNode().SetPosition(FirePoint());
    minion->myMother = this;
    constexpr float kSeedFlight = 0.6f;
    minion->Init(kSeedFlight);
}

void TreeGolemTower::Attack() {
    const auto* poison = Castable<PoisonRockSkill>(1);
    if (!poison || !m_aim) return CastingGolemTower::Attack();
    if (auto* bomb = BulletSpawner::GetBullet<PoisonRockThrow>(poisonBomb, FirePoint())) {
        bomb->poisonTime = poison->poisonTime[size_t(mySkills[1].level)];
        bomb->poisonDamage = poison->damage[size_t(mySkills[1].level)];
        bomb->Init(std::max(GetRangedDamageRandom(), 0.f), explodeRange, kFlight, this, m_aim);
    }
    Spend(1);
}

void TreeGolemTower::TakeBack(TreeMinion& minion) {
    if (!std::erase(activeMinion, &minion)) return;
    inactiveMinion.push_back(&minion);
    minion.GetNode().Recycle();
}

void TreeGolemTower::OnInactive() {
    while (!activeMinion.empty()) TakeBack(*activeMinion.back());
    CastingGolemTower::OnInactive();
}

void TreeGolemTower::HandleOnRallyDone(const Vec3& point, bool isSuccess) {
    if (!isSuccess) return;
    treeRallyModule.Rally(point);
    for (TreeMinion* minion : activeMinion) minion->SetNewRallyPoint(treeRallyModule.rallyPoint);
}
