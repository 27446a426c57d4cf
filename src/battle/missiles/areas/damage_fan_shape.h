#pragma once
#include "battle/missiles/base_bullet.h"

// Hurts all enemies in a circle after a delay and remembers them for whoever made it.
class DamageFanShape : public BaseBullet {
public:
    std::vector<LifeRef<BaseUnit>> victims;
    void SetData(float damage, float region, DamageType type, AttackType kind, const Vec3& position, float timeDelay,
                 BaseUnit* shooter);

protected:
    void OnTouch(BaseUnit& unit) override;

private:
    void Arm();
};
