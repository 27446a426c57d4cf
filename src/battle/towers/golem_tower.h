#pragma once
#include "ids/bullet_id.h"
#include "shooting_tower.h"

class UpgradeGolemPurpleData;

// A tower that throws rocks at the position where a ground enemy will be. Each rock damages all enemies around it.
// Purple upgrades let the rocks ignore armor, and make each throw raise the attack speed for a while.
class GolemTower : public ShootingTower {
public:
    BulletId::Value rock = BulletId::GOLEM_ROCK;
    Vec2 firePoint{-0.1f, 0.75f};  // relative to the tower's position, when facing left
    FIELDS(ShootingTower, rock, firePoint)
    float explosionRadius = 0;

    void InitData() override;
    void InitTower(TowerSlot* slot) override;
    void Attack() override;
    float DamageBeforeArmor(const Hit& hit) override;
    void RemoveStun() override;

protected:
    void BeginAttack() override;
    void HandleOnKill(const Hit& hit) override;
    Vec3 FirePoint() const;
    void BoostAttackSpeed();                    // does nothing without the last purple upgrade
    static constexpr float kFlightTime = 0.8f;  // seconds
    PooledRef<BaseUnit> m_attackTarget;         // the target when the attack began

private:
    std::shared_ptr<const UpgradeGolemPurpleData> m_purpleUpgrade;
    int m_purpleLevel = 0;
};
