#pragma once
#include "base/sound/sound_manager.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/units/base_unit.h"
#include "battle/units/unit_skill.h"
#include "ids/bullet_id.h"

class BaseTower;

// Stands on a tower and shoots at whom the tower tells it. The arrow leaves when the clip says so: it calls the
// operation that fits the shot. Races with shots of their own are subclasses.
class Archer : public BaseUnit {
public:
    BulletId::Value arrow = BulletId::WOOD_ELF_ARROW;  // the bullet of a plain shot
    Vec2 firePoint{-0.3f, 0.32f};                      // of the arrow, from its feet, as it faces left
    float flightTime = 0.4f;                           // seconds from the bow to the enemy
    FIELDS(BaseUnit, arrow, firePoint, flightTime)
    OPERATIONS(BaseUnit, ExplodeAttack)
    Ref<BaseTower> myTower;      // on which it stands
    float armorPenetration = 0;  // the part of a target's armor that does not count

    void BeginAttack(BaseUnit& enemy, float interval = 0);  // until its next shot: it draws faster if it must
    void Attack() override;
    void ExplodeAttack();
    float DamageBeforeArmour(const Hit& hit) override;

protected:
    void OnCreate() override;
    void OnEnable() override;
    virtual std::string ChooseAttackClip() { return "attack"; }  // the clip
    const UnitSkill& TowerSkill(int index) const;
    Vec3 FirePoint() const;
    // Heard as it leaves, not when he draws.
    template<class T>
    T* SpawnArrow(BulletId::Value id) const {
        SoundManager::PlayArcherCast();
        return BulletSpawner::GetBullet<T>(id, FirePoint());
    }

private:
    void HandleOnStrongerShotHit(BaseUnit* victim);
};
