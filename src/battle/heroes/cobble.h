#pragma once
#include "base_hero.h"

class CobbleItemData;

// Sir Cobble, whom a power item calls: he drops out of the sky, fights for a while, and goes. He can be sent about like
// a hero, but has no button, learns nothing and never comes back by himself.
class Cobble : public BaseHero {
public:
    float cooldown = 60;  // seconds that he stays

    void Show(const Vec3& position, std::shared_ptr<const CobbleItemData> upgrades);
    void Dead() override;
    bool CanGetSoul() const override { return false; }
    bool IsRealHero() const override { return false; }

protected:
    void OnCreate() override;

private:
    Routine Landing(Vec3 place);
    void ApplyUpgrade();
    void StunSometimes(const Hit& hit);
    void HandleOnHeroSelected();
    void HandleOnTargetDone(const Vec3& point, bool isSuccess);
    void HandleOnUIStateChanged();
    void Hide();
    void Inactive();
    std::shared_ptr<const CobbleItemData> m_data;
};
