#pragma once
#include "base/sound/sound_choice.h"
#include "battle/units/detection_range.h"
#include "ids/bullet_id.h"
#include "soldier.h"

// A soldier that also shoots from the post while no enemy is in melee range. Reaches flying enemies, too.
class RangedSoldier : public Soldier {
public:
    BulletId::Value missile{};
    Vec2 firePoint{-0.3f, 0.3f};  // relative to the soldier's position, when facing left
    float flightTime = 0.5f;
    SoundChoice rangedAttackSounds;
    Ref<DetectionRange> shootingRange;
    FIELDS(Soldier, missile, firePoint, flightTime, rangedAttackSounds, shootingRange)
    OPERATIONS(Soldier, RangedAttack)

    PooledRef<BaseUnit> rangedTarget;  // ignored while there is a melee `target`

    using Soldier::Init;
    void Init(BarrackTower* barracks, const Vec3& rallyPoint, int index) override;
    void CancelCombat() override;
    void SetDetecting(bool isOn) override;
    virtual void RangedAttack();

protected:
    void ExecuteIdleState() override;
    MeleeUnit* FindComradeOpponent() const override { return nullptr; }  // shoots instead of helping in melee
    void ExecuteAttackState() override;
    void NormalAttack() override;
    void DetectNewEnemy(MeleeUnit* enemy) override;
    virtual int MissileId() const { return missile; }

private:
    void HandleOnArrowHit(BaseUnit* victim) { ApplyUpgradeEffects(victim); }
};
