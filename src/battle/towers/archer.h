#pragma once
#include "base/sound/sound_choice.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/units/base_unit.h"
#include "battle/units/unit_skill.h"
#include "ids/bullet_id.h"

class BaseTower;

// An archer on a tower. The tower chooses the targets. Clip events release the arrows: each kind of shot is an
// operation. Archers with special shots are subclasses.
class Archer : public BaseUnit {
public:
    BulletId::Value arrow = BulletId::WOOD_ELF_ARROW;  // missile of a normal shot
    Vec2 firePoint{-0.3f, 0.32f};                      // relative to the archer's position, when facing left
    float flightTime = 0.4f;                           // seconds
    SoundChoice shotSound;
    FIELDS(BaseUnit, arrow, firePoint, flightTime, shotSound)
    OPERATIONS(BaseUnit, ExplodeAttack)
    Ref<BaseTower> myTower;      // the tower on which the archer stands
    float armorPenetration = 0;  // fraction of the target's armor that is ignored

    // `interval`: seconds until the next shot. A clip that takes longer is played faster. 0: at its usual speed.
    void BeginAttack(BaseUnit& enemy, float interval = 0);
    void AimAt(BaseUnit& enemy);
    void Attack() override;
    void ExplodeAttack();
    float DamageBeforeArmor(const Hit& hit) override;

protected:
    void OnCreate() override;
    void OnEnable() override;
    virtual std::string ChooseAttackClip() { return "attack"; }
    const UnitSkill& TowerSkill(int index) const;
    Vec3 FirePoint() const;
    // Plays the shot's sound too: when the arrow leaves, not when the clip begins.
    template<class T>
    T* SpawnArrow(BulletId::Value id) const {
        shotSound.Play();
        return BulletSpawner::GetBullet<T>(id, FirePoint());
    }

private:
    void HandleOnStrongerShotHit(BaseUnit* victim);
};
