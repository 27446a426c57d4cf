#pragma once
#include "battle/towers/shooting_tower.h"
#include "ids/bullet_id.h"

// Stands on some maps and throws rocks at whoever walks by. Its numbers go by the battle's difficulty.
class Catapult : public ShootingTower {
public:
    BulletId::Value bulletId = BulletId::ROCK_THROW;  // its bullet
    Vec2 firePoint{-0.2f, 0.9f};                      // from its foot, as it faces left
    FIELDS(ShootingTower, maxAttackRange, bulletId, firePoint)
    void InitData() override;
    void SelectUnit() override {}
    void Attack() override;

protected:
    void BeginAttack() override;

private:
    PooledRef<BaseUnit> m_shotTarget;  // of the throw that has begun
    float m_radius = 0;
};
