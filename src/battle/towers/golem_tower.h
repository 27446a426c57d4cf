#pragma once
#include "ids/bullet_id.h"
#include "shooting_tower.h"

class UpgradeGolemPurpleData;

// Throws rocks to where the enemy will be; all around the place are hurt. It does not see who flies. Of the violet star
// upgrades its rocks get through armor, and each throw makes the next ones faster for a while.
class GolemTower : public ShootingTower {
public:
    BulletId::Value rock = BulletId::GOLEM_ROCK;
    Vec2 firePoint{-0.1f, 0.75f};  // from its feet, as it faces left
    FIELDS(ShootingTower, rock, firePoint)
    float explosionRadius = 0;

    void InitData() override;
    void InitTower(TowerSlot* point) override;
    void Attack() override;
    float DamageBeforeArmour(const Hit& hit) override;
    void RemoveStun() override;

protected:
    void BeginAttack() override;
    Vec3 FirePoint() const;
    void BoostAttackSpeed();                    // once the player has that upgrade
    static constexpr float kFlightTime = 0.8f;  // of a rock
    PooledRef<BaseUnit> m_attackTarget;         // at whom it threw when it swung

private:
    std::shared_ptr<const UpgradeGolemPurpleData> m_purpleUpgrade;
    int m_purpleLevel = 0;
};
