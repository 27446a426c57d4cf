#pragma once
#include "base_bullet.h"

// A stream of fire from a mouth to a place on the ground. It damages the ground units there until Stop.
class DragonFire : public BaseBullet {
public:
    void Init(float damagePerSec, const Vec3& start, const Vec3& destination);
    void Stop() { ReturnToPool(); }
    void ReturnToPool() override;

protected:
    void OnTouch(BaseUnit& unit) override;
    void OnLeave(BaseUnit& unit) override;

private:
    void DealDamage();
    std::vector<Ref<BaseUnit>> m_enemies;
    PooledRef<Effect> m_stream;
};
