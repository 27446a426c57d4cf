#pragma once
#include "base_hero.h"

// Percy. Calls mirror images of himself, which are Percy, too: weaker, under nobody's orders, gone after a while. They
// stay where he called them until he leaves his post, then they follow him.
class Percy : public BaseHero {
public:
    static constexpr int kMirrorImageId = -100;  // the id of them all, also in the pool
    float damageReduction = 0;                   // part of each blow that his manners take away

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
    void ExpireMirrorImage();
    void ReturnToPool();
    Ref<Percy> m_owner;  // none for himself
};
