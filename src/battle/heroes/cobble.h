#pragma once
#include "base_hero.h"

class CobbleItemData;

// Sir Cobble, whom a power item calls: he drops out of the sky, fights for a while, and goes. He can be sent about like
// a hero, but has no button, learns nothing and never comes back by himself.
class Cobble : public BaseHero {
public:
    float lifeTime = 60;  // seconds that he stays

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
    void HandleOnTargetChosen(const Vec3& point, bool isSuccess);
    void HandleOnUIStateChanged();
    void Expire();
    void ReturnToPool();
    std::shared_ptr<const CobbleItemData> m_data;
};
