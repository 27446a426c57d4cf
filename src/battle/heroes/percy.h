#pragma once
#include "base_hero.h"

// Percy. Calls mirror images of himself, which are Percy, too: weaker, under nobody's orders, gone after a while. They
// stay where he called them until he leaves his post, then they follow him.
class Percy : public BaseHero {
public:
    static constexpr int kImage = -100;  // the id of them all, also in the pool
    float reduceDamage = 0;              // part of each blow that his manners take away

    Percy* CallImage(const Vec3& place, float strength, float seconds, float distanceToOwner);

    void InitHero(bool isFirst) override;
    void Dead() override;
    void SelectUnit() override;
    bool IsRealHero() const override { return id != kImage; }
    Material GetDefaultMaterial() const override { return IsRealHero() ? Material::PLAIN : Material::GHOST; }

protected:
    void TakeDamage(const Hit& hit) override;

private:
    void BeImageOf(Percy& hero, float strength);
    Routine Following(float distance);
    void EndImage();
    void PushHero();
    Ref<Percy> m_owner;  // none for himself
};
