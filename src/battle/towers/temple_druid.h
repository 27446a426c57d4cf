#pragma once
#include "ids/bullet_id.h"
#include "mage.h"
#include "mage_dragon.h"

class DruidTemple;

// The druid of a DruidTemple. Two lights wind to each target of his, of which one hurts. Once he knows how, there is
// always a dragon: a fallen one is followed by the next as soon as the spell is ready again.
class TempleDruid : public Mage {
public:
    static constexpr int kDragonSkill = 0, kSpaceHoleSkill = 1;  // his skills in the temple's list
    BulletId::Value spaceHole = BulletId::THE_LONG_WAY_ROUND;
    Ref<MageDragon> dragonTemplate;  // the template
    FIELDS(Mage, spaceHole, dragonTemplate)
    OPERATIONS(Mage, OpenSpaceHole)
    Ref<MageDragon> myDragon;  // the same one hatches again and again

    bool TryCastSpaceHole();  // begins the spell if it is ready and somebody will walk into the gate
    void OpenSpaceHole();
    void OnDragonLevelUp();

protected:
    void Shoot(float damage, bool isMarked) override;
    void OnCreate() override;

private:
    bool TargetNearSpaceHole();
    bool IsNearSpaceHole(const BaseUnit& unit) const;
    bool HasLivingDragon() const;
    void StartSummonDragon();
    void SummonDragon();
    void EndSummonCooldown();
    void EndSpaceHoleCooldown();
    void HandleOnDragonGetKilled(const Hit& hit);
    Ref<DruidTemple> m_temple;
};
