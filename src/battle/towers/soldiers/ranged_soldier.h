#pragma once
#include "base/sound/sound_choice.h"
#include "battle/units/range.h"
#include "ids/bullet_id.h"
#include "soldier.h"

// Fights as every soldier does, and shoots from his post at whoever is near while nobody has come close. He reaches
// those who fly, too.
class RangedSoldier : public Soldier {
public:
    BulletId::Value missile{};
    Vec2 firePoint{-0.3f, 0.3f};  // as he faces left, from his feet
    float timeFly = 0.5f;
    SoundChoice rangedAttackSounds;
    Ref<Range> detectRanged;  // as wide as his weapon reaches
    FIELDS(Soldier, missile, firePoint, timeFly, rangedAttackSounds, detectRanged)
    OPERATIONS(Soldier, RangedAttack)

    LifeRef<BaseUnit> rangeTarget;  // only counts while he has no `target`

    using Soldier::Init;
    void Init(BarrackTower* barracks, const Vec3& firstPos, int variation) override;
    void OnCancelCombat() override;
    void ActiveDetectRange(bool isOn) override;
    virtual void RangedAttack();

protected:
    void ExecuteNoneState() override;
    Duelist* HeldByComrade() const override { return nullptr; }  // he shoots at it
    void ExecuteAttackState() override;
    void NormalAttack() override;
    std::string ChooseBlow() const override;
    void DetectNewEnemy(Duelist* enemy) override;
    virtual int Missile() const { return missile; }

private:
    void HandleOnFinish(BaseUnit* victim) { AddUpgrades(victim); }
};
