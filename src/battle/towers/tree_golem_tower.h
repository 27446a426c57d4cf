#pragma once
#include "casting_golem_tower.h"
#include "ids/bullet_id.h"
#include "tower_rally_module.h"
#include "troop_leader.h"

class TreeMinion;

// Throws seeds that walk and wait for enemies at his rally point. Each time his other skill is ready the next rock is
// one that poisons.
class TreeGolemTower : public CastingGolemTower, public TroopLeader {
public:
    std::string myMinion = "Towers/TreeMinion";  // a template
    int maxMinion = 3;                           // at the same time
    BulletId::Value poisonBomb = BulletId::OLD_CHEESE;
    SoundChoice throwSeedSound;
    FIELDS(CastingGolemTower, myMinion, maxMinion, poisonBomb, throwSeedSound)
    OPERATIONS(CastingGolemTower, ThrowSeed)

    std::vector<Ref<TreeMinion>> activeMinion, inactiveMinion;  // those to throw again
    TowerRallyModule treeRallyModule;

    void InitTower(TowerPointController* point) override;
    void UpdateManually() override;
    void Attack() override;
    void ThrowSeed();
    void TakeBack(TreeMinion& minion);
    void OnInactive() override;
    void HandleOnRallyDone(const Vec3& point, bool isSuccess) override;
};
