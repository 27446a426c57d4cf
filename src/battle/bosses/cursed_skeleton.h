#pragma once
#include "battle/heroes/base_hero.h"

// The small skeleton that replaces a cursed unit. It has its own health, does not fight, and goes where the player
// sends the victim. The victim is hidden until RestoreVictim, and returns where the skeleton stands.
class CursedSkeleton : public BaseHero {
public:
    static CursedSkeleton* Replace(BaseUnit& victim);
    void RestoreVictim();

    void UpdateManually() override;
    void SelectUnit() override;  // selects the victim, which receives the orders
    bool IsRealHero() const override { return false; }

protected:
    void HandleOnGetKilled(const Hit& hit) override;

private:
    void Follow(const Vec3& place);
    PooledRef<BaseUnit> m_victim;
};
