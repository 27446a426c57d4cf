#pragma once
#include "battle/units/unit_skill.h"
#include "tower_shooter.h"

class BaseTower;

// An archer on a tower. Each kind of shot is an operation. Archers with special shots are subclasses.
class Archer : public TowerShooter {
public:
    BulletId::Value arrow = BulletId::WOOD_ELF_ARROW;  // missile of a normal shot
    float flightTime = 0.4f;                           // seconds
    FIELDS(TowerShooter, arrow, flightTime)
    OPERATIONS(TowerShooter, ExplodeAttack)
    Ref<BaseTower> myTower;      // the tower on which the archer stands
    float armorPenetration = 0;  // fraction of the target's armor that is ignored

    // `interval`: seconds until the next shot. A clip that takes longer is played faster. 0: at its usual speed.
    void BeginAttack(BaseUnit& enemy, float interval = 0);
    void Attack() override;
    void ExplodeAttack();
    float DamageBeforeArmor(const Hit& hit) override;

protected:
    void OnCreate() override;
    void OnEnable() override;
    virtual std::string ChooseAttackClip() { return "attack"; }
    const UnitSkill& TowerSkill(int index) const;
    // Plays the shot's sound too: when the arrow leaves, not when the clip begins.
    template<class T>
    T* SpawnArrow(BulletId::Value id) const {
        shotSound.Play();
        return SpawnMissile<T>(id);
    }

private:
    void HandleOnStrongerShotHit(BaseUnit* victim);
};
