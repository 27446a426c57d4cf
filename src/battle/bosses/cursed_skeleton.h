#pragma once
#include "battle/heroes/base_hero.h"

// The small skeleton that stands in the place of whoever is cursed. It has a health of its own, fights nobody, and goes
// where its victim is sent. The victim is neither seen nor found until GiveBack, and comes back where it stands.
class CursedSkeleton : public BaseHero {
public:
    static CursedSkeleton* Replace(BaseUnit& victim);
    void RestoreVictim();

    void UpdateManually() override;
    void SelectUnit() override;  // the victim takes the orders
    bool IsRealHero() const override { return false; }

protected:
    void HandleOnGetKilled(const Hit& hit) override;

private:
    void Follow(const Vec3& place);
    PooledRef<BaseUnit> m_victim;
};
