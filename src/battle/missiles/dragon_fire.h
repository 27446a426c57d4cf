#pragma once
#include "base_bullet.h"

// A stream of fire from a mouth to a place on the ground. Whoever stands there burns, but not those who fly. It lasts
// until it is stopped.
class DragonFire : public BaseBullet {
public:
    void Init(float damagePerSec, const Vec3& start, const Vec3& destination);  // damage a second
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
