#pragma once
#include "base_hero.h"

class CobbleItemData;

// Sir Cobble, a temporary hero that a power item summons. The player can move him like other heroes, but Cobble has no
// skill button, gains no experience and does not revive.
class Cobble : public BaseHero {
public:
    float lifeTime = 60;  // seconds until Cobble disappears

    void Summon(const Vec3& position, std::shared_ptr<const CobbleItemData> upgrades);
    void Die() override;
    bool CanBeRaised() const override { return false; }
    bool IsRealHero() const override { return false; }

protected:
    void OnCreate() override;

private:
    Routine Landing(Vec3 place);
    void ApplyUpgrade();
    void TryStun(const Hit& hit);
    void HandleOnHeroSelected();
    void HandleOnTargetChosen(const Vec3& point, bool isAllowed);
    void HandleOnUIStateChanged();
    void ReturnToPool();
    std::shared_ptr<const CobbleItemData> m_data;
};
