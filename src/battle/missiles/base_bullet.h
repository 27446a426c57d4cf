#pragma once
#include "base/sound/sound_choice.h"
#include "battle/units/base_unit.h"
#include "picture/effect.h"

using UnitCallback = Delegate<BaseUnit*>;  // for example Bind<&Archer::HandleOnHit>(this)

// Base class of all missiles, and of areas that do damage for a moment: arrows, rocks, explosions, pools of fire.
// BulletSpawner hands out a bullet, the Init of its class starts it, and it returns to its pool by itself:
//
//     auto* arrow = BulletSpawner::GetBullet<Arrow>(BulletId::WOOD_ELF_ARROW, bow);
//     if (arrow) arrow->Init(damage, 0.4f, this, enemy);
//
// A bullet is drawn as the <bullet> with its id in content/effects/effects.xml. Its layer decides which units it
// touches, such as ENEMY_ONLY, or DEFAULT for none. Store units as PooledRef, which becomes null when the unit returns
// to its pool.
class BaseBullet : public Component {
public:
    int id = 0;  // of the template "Bullets/bullet_<id>"
    float damage = 0;
    PooledRef<BaseUnit> shooter, target;  // may be null
    std::optional<Vec2> drawnStart;       // where the player sees it start, if not at its real position
    DamageType damageType = DamageType::PHYSICS;
    AttackType attackType = AttackType::RANGED;
    SoundChoice hitSound;  // played by ShowHit
    FIELDS(Component, damageType, attackType, hitSound)

    void SetLayer(int layer) { GetNode().SetLayer(layer); }
    bool IsPooled() const { return m_isPooled; }
    virtual void ReturnToPool();  // safe to call twice

protected:
    virtual void PoolReset();  // called before each new use
    void OnContactBegin(Collider& other) final;
    void OnContactEnd(Collider& other) final;
    virtual void OnTouch(BaseUnit&) {}
    virtual void OnLeave(BaseUnit&) {}
    template<class Act>
    void ForEachUnitAround(float radius, int layer, Act act) {  // units that a bullet on this layer would touch
        const Vec3 centre = GetNode().Position();
        for (Collider* collider :
             World::Get().physics.CollidersInCircle(centre, radius, Physics::DetectedLayers(layer)))
            if (BaseUnit* unit = collider->Get<BaseUnit>()) act(*unit);
    }

    // Attacks as the shooter, so that the hit may be critical. Without a shooter this does the same as Hurt.
    void AttackAsShooter(BaseUnit& victim, Hit hit);
    void Hurt(BaseUnit& victim, Hit hit);  // never critical

    static constexpr float kLargeSize = 1.35f;              // of balls that fly to a marked enemy
    void ShowPicture(float size = 1, Vec2 direction = {});  // `direction`: of the start; by default towards the target
    void DetachPicture();  // lets the picture play its end clip on the ground, like an arrow that sticks there
    void FadeAndReturn();  // does so, and returns to the pool
    void ShowHit(const Vec3& place, float radius = 0) const;  // `radius`: size of the effect
    void ShowHit(const BaseUnit& victim) const;
    Effect* Picture() const { return m_picture; }

private:
    friend class BulletSpawner;
    PooledRef<Effect> m_picture;
    bool m_isPooled = false;
};
