#pragma once
#include "ids/bullet_id.h"
#include "mage.h"
#include "mage_dragon.h"

class DruidTemple;

// The druid of a DruidTemple. Attacks with two balls of light, of which only one deals damage. Once the dragon skill is
// unlocked, a dead dragon is replaced as soon as the skill is ready.
class TempleDruid : public Mage {
public:
    static constexpr int kDragonSkill = 0, kSpaceHoleSkill = 1;  // indices in the temple's mySkills
    BulletId::Value spaceHole = BulletId::THE_LONG_WAY_ROUND;
    Ref<MageDragon> dragonTemplate;
    SoundChoice spaceHoleSound, summonSound;
    FIELDS(Mage, spaceHole, dragonTemplate, spaceHoleSound, summonSound)
    OPERATIONS(Mage, OpenSpaceHole)
    Ref<MageDragon> myDragon;  // reused for each new life

    bool TryCastSpaceHole();  // if the skill is ready and an enemy is near the hole's rally point
    void OpenSpaceHole();
    void OnDragonLevelUp();

protected:
    void Shoot(float damage, bool isMarked) override;
    void OnCreate() override;

private:
    bool IsEnemyNearSpaceHole() const;
    bool HasLivingDragon() const;
    void StartSummonDragon();
    void SummonDragon();
    void EndSummonCooldown();
    void EndSpaceHoleCooldown();
    void HandleOnDragonGetKilled(const Hit& hit);
    Ref<DruidTemple> m_temple;
};
