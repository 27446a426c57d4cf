#pragma once
#include "battle/units/base_unit.h"
#include "picture/effect.h"

using UnitCallback = Delegate<BaseUnit*>;  // Bind<&Archer::HandleOnHit>(this)

// Everything that flies through a battle and everything that hurts for a moment: arrows, rocks, blasts, pools of fire.
// The BulletSpawner hands it out, its kind's own Init sends it on its way, and it goes back by itself:
//
//     auto* arrow = BulletSpawner::GetBullet<Arrow>(BulletId::WOOD_ELF_ARROW, bow);
//     if (arrow) arrow->Init(damage, 0.4f, this, enemy);
//
// It is drawn as the bullet of content/effects/effects.xml with its id. Whom it meets is decided by its layer:
// ENEMY_ONLY, ALLY_ONLY, and DEFAULT for nobody. Units are kept as PooledRef: one that went back to its pool is gone
// for it.
class BaseBullet : public Component {
public:
    int id = 0;  // of its template
    float damage = 0;
    PooledRef<BaseUnit> shooter, target;  // either may be absent
    DamageType damageType = DamageType::PHYSICS;
    AttackType attackType = AttackType::RANGED;
    FIELDS(Component, damageType, attackType)

    void SetLayer(int layer) { GetNode().SetLayer(layer); }
    void SetShooter(BaseUnit* unit) { shooter = unit; }
    void SetTarget(BaseUnit* unit) { target = unit; }
    bool IsPooled() const { return m_isPooled; }
    virtual void ReturnToPool();  // a second time does no harm

protected:
    virtual void PoolReset();  // taken for a new use
    void OnContactBegin(Collider& other) final;
    void OnContactEnd(Collider& other) final;
    virtual void OnTouch(BaseUnit&) {}
    virtual void OnLeave(BaseUnit&) {}
    static int LayerToHit(const BaseUnit& unit);  // him and his side
    template<class Act>
    void ForEachUnitAround(float radius, int layer, Act act) {  // those whom a trigger on this layer would meet
        const Vec3 centre = GetNode().Position();
        for (Collider* collider :
             World::Get().physics.CollidersInCircle(centre, radius, Physics::DetectedLayers(layer)))
            if (BaseUnit* unit = collider->Get<BaseUnit>()) act(*unit);
    }

    // The shooter's own blow, which may be critical; straight to the victim when there is no shooter any more.
    void AttackAsShooter(BaseUnit& victim, Hit hit);
    void Hurt(BaseUnit& victim, Hit hit);  // never critical

    void ShowPicture(float size = 1, Vec2 direction = {});    // `way`: where it is bound, for the first moment
    void DetachPicture();                                     // as drawn: an arrow sticks in the ground
    void ShowHit(const Vec3& place, float radius = 0) const;  // where it ended; the circle that it fills there
    void ShowHit(const BaseUnit& victim) const;
    Effect* Picture() const { return m_picture; }

private:
    friend class BulletSpawner;
    PooledRef<Effect> m_picture;
    bool m_isPooled = false;
};
