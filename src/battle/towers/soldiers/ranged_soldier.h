#pragma once
#include "base/sound/sound_choice.h"
#include "ids/bullet_id.h"
#include "soldier.h"

class RangeUnit;

// Fights as every soldier does, and shoots from his post at whoever is near while nobody has come close. He reaches
// those who fly, too.
class RangedSoldier : public Soldier {
public:
    BulletId::Value missile{};
    Vec2 firePoint{-0.3f, 0.3f};  // as he faces left, from his feet
    float timeFly = 0.5f;
    SoundChoice rangedAttackSounds;
    FIELDS(Soldier, missile, firePoint, timeFly, rangedAttackSounds)
    OPERATIONS(Soldier, RangedAttack)

    Ref<RangeUnit> detectRanged;    // found among his children; as wide as his weapon reaches
    LifeRef<BaseUnit> rangeTarget;  // only counts while he has no `target`

    using Soldier::Init;
    void Init(BarrackTower* office, const Vec3& firstPos, int variation) override;
    void OnCancelCombat() override;
    void ActiveDetectRange(bool isOn) override;
    virtual void RangedAttack();

protected:
    void OnCreate() override;
    void ExecuteNoneState() override;
    void ExecuteAttackState() override;
    void NormalAttack() override;
    std::string ChooseBlow() const override;
    void DetectNewEnemy(BaseEnemy* enemy) override;
    virtual int Missile() const { return missile; }

private:
    void HandleOnFinish(BaseUnit* victim) { UpdateOffice(victim); }
};
