#pragma once
#include "battle/towers/shooting_tower.h"
#include "ids/bullet_id.h"

// A catapult that stands on some maps and throws rocks at enemies. Its numbers depend on the battle's difficulty.
class Catapult : public ShootingTower {
public:
    BulletId::Value bulletId = BulletId::ROCK_THROW;
    Vec2 firePoint{-0.2f, 0.9f};  // where rocks start, from the foot; for a figure that faces left
    FIELDS(ShootingTower, maxAttackRange, bulletId, firePoint)
    void InitData() override;
    bool CanBeTapped() const override { return false; }
    void Attack() override;

protected:
    void BeginAttack() override;

private:
    PooledRef<BaseUnit> m_shotTarget;  // the target of the throw being played
    float m_radius = 0;
};
