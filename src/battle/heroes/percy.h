#pragma once
#include "base_hero.h"

// The hero Percy, who summons mirror images: weaker copies that act on their own and disappear after a while. An image
// stays where it appeared until Percy gets a new rally point, then it follows him.
class Percy : public BaseHero {
public:
    static constexpr int kMirrorImageId = -100;  // shared by all images, also in the pool
    float damageReduction = 0;                   // fraction by which a skill reduces each hit

    Percy* SummonMirrorImage(const Vec3& place, float strength, float seconds, float distanceToOwner);

    void InitHero(bool isFirst) override;
    void Die() override;
    void SelectUnit() override;
    bool IsRealHero() const override { return id != kMirrorImageId; }
    Material GetDefaultMaterial() const override { return IsRealHero() ? Material::PLAIN : Material::GHOST; }

protected:
    void TakeDamage(const Hit& hit) override;

private:
    void InitMirrorImage(Percy& hero, float strength);
    Routine Following(float distance);
    void ReturnToPool();
    Ref<Percy> m_owner;  // set for mirror images only
};
