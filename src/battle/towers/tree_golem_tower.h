#pragma once
#include "casting_golem_tower.h"
#include "ids/bullet_id.h"
#include "rally_point_owner.h"
#include "tower_rally_module.h"

class TreeMinion;

// A golem tower that also throws seeds, which wait for enemies at the rally point. Whenever its second skill is ready,
// the next rock poisons.
class TreeGolemTower : public CastingGolemTower, public RallyPointOwner {
public:
    std::string minionTemplate = "Towers/TreeMinion";
    int maxMinions = 3;  // at the same time
    BulletId::Value poisonBomb = BulletId::OLD_CHEESE;
    SoundChoice throwSeedSound;
    FIELDS(CastingGolemTower, minionTemplate, maxMinions, poisonBomb, throwSeedSound)
    OPERATIONS(CastingGolemTower, ThrowSeed)

    std::vector<Ref<TreeMinion>> activeMinions, inactiveMinions;  // inactive minions are reused
    TowerRallyModule treeRallyModule;

    void InitTower(TowerSlot* slot) override;
    void UpdateManually() override;
    void Attack() override;
    void ThrowSeed();
    void ReturnMinion(TreeMinion& minion);
    void ReturnToPool() override;
    void HandleOnRallyPointChosen(const Vec3& point, bool isAllowed) override;
};
