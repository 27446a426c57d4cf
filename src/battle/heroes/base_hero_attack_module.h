#pragma once
#include "battle/units/base_unit.h"
#include "battle/units/range.h"

class BaseHero;

// Whom a hero fights, and from where. Swords come first: he shoots only while nobody is near enough to be struck.
class BaseHeroAttackModule : public Component {
public:
    Ref<Range> myDetectAttack;
    Ref<Range> myDetectRange;  // only those who shoot have one
    float distanceAttack = 0.3f;
    float attackAnimationDuration = 0.5f;  // seconds, at normal speed
    FIELDS(Component, myDetectAttack, myDetectRange, distanceAttack, attackAnimationDuration)

    AttackType attackTypeUnit = AttackType::MELEE;
    bool readyToAttack = true;
    bool isAttack = false;        // he stands where he fights
    bool canListenAttack = true;  // he may look for somebody
    bool isSecondTarget = false;  // somebody else blocks his enemy
    bool canAttack = true;

    bool ListenAttack(bool heroCanAttack, bool isDead, bool isSkillFinish, StateUnit state);
    BaseUnit* GetEnemyAttack() const;
    BaseUnit* GetEnemyAttackRange() const;
    Vec3 GetPointEnemyAttack(BaseUnit* enemy);  // where he blocks it, or joins the fight
    bool CheckDistanceAttack(const Vec3& nextPoint, float moveSpeed);
    bool CheckDistanceAttackRange(const BaseUnit* target) const {
        return myDetectRange && myDetectRange->Holds(target);
    }
    std::vector<BaseUnit*> GetEnemyInSights() const;
    void SetActiveRangedDetect(bool isActive);
    void SetDetectRange(bool isOn);  // both: he sees nobody while it is off
};
