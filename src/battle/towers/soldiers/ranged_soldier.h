#pragma once
#include "base/sound/sound_choice.h"
#include "battle/units/detection_range.h"
#include "ids/bullet_id.h"
#include "soldier.h"

// Fights as every soldier does, and shoots from his post at whoever is near while nobody has come close. He reaches
// those who fly, too.
class RangedSoldier : public Soldier {
public:
    BulletId::Value missile{};
    Vec2 firePoint{-0.3f, 0.3f};  // as he faces left, from his feet
    float flightTime = 0.5f;
    SoundChoice rangedAttackSounds;
    Ref<DetectionRange> shootingRange;  // as wide as his weapon reaches
    FIELDS(Soldier, missile, firePoint, flightTime, rangedAttackSounds, shootingRange)
    OPERATIONS(Soldier, RangedAttack)

    PooledRef<BaseUnit> rangedTarget;  // only counts while he has no `target`

    using Soldier::Init;
    void Init(BarrackTower* barracks, const Vec3& rallyPoint, int index) override;
    void OnCancelCombat() override;
    void SetDetecting(bool isOn) override;
    virtual void RangedAttack();

protected:
    void ExecuteIdleState() override;
    MeleeUnit* FindComradeOpponent() const override { return nullptr; }  // he shoots at it
    void ExecuteAttackState() override;
    void NormalAttack() override;
    std::string ChooseAttackClip() const override;
    void DetectNewEnemy(MeleeUnit* enemy) override;
    virtual int MissileId() const { return missile; }

private:
    void HandleOnArrowHit(BaseUnit* victim) { ApplyUpgradeEffects(victim); }
};
