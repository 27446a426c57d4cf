#pragma once
#include "skills/skills.h"
#include "soldier_rally_module.h"
#include "units/base_unit.h"
#include "units/has_range_unit.h"

class BarrackTower;
class BaseEnemy;
class BaseUnitData;
class HealthBarModule;
class Range;

// A foot soldier who holds his post and fights the ground enemies that come near it. He blocks the first free enemy
// ("challenges" it: it stops and waits for him), else he joins somebody else's fight ("engages") until he is needed
// himself. His blows land when his clips say so. He lies where he fell for three seconds; then his barracks hears of
// it.
class Soldier : public BaseUnit, public HasRangeUnit, public IUpdatable {
public:
    enum class AI_STATE { NONE, RALLY, ATTACK, DIE };  // at his post, on his way there, fighting or going to, dead
    std::vector<Skills> myOwnSkill;                    // as the skills of his barracks
    Ref<Range> myDetectRange;
    Ref<HealthBarModule> healthBarModule;
    FIELDS(BaseUnit, myOwnSkill, myDetectRange, healthBarModule)
    OPERATIONS(BaseUnit, StopAttack, Flip, CastSkillHeal, CastSkillBuff, CastSkillBerserk)

    Ref<BarrackTower> myOffice;  // who trained him; absent for the summoned and for the map's own guards
    SoldierRallyModule soldierRallyModule;
    bool secondaryTarget = false;  // he only joined the fight
    bool closeToAttack = false;    // he stands where he fights
    bool readyToAttack = false;
    Event<const Vec3&> OnPositionChanged, OnMoveDone;  // after each step; at his post. Empty for each new life

    // ---- His life
    using BaseUnit::Init;
    virtual void Init(BarrackTower* office, const Vec3& firstPos, int variation);  // which place in the troop
    virtual void SetNewRallyPoint(const Vec3& point, bool isRallyFromTower);
    virtual void PushSoldier();              // back to the pool; the barracks is told
    virtual void OnSell();                   // his barracks goes, and he with it
    void OnUpgradeFrom(const Soldier& old);  // takes over his place and his fight
    void InitBaseTowerData(const BaseUnitData& data, int levelUpgrade, int levelUpgradeStarPurple);
    void UpdateManually() override;

    // ---- What he does
    AI_STATE MyState() const { return m_state; }
    virtual void SetMyState(AI_STATE state);
    bool IsMoving() const { return m_state == AI_STATE::RALLY || (m_state == AI_STATE::ATTACK && !closeToAttack); }
    bool CheckCanAttack() const { return canAttack && !IsStun(); }
    bool CheckCanTakeDamage() const override { return !isDead; }
    std::string GetUnitTagKey() const override { return "tower/soldier_tag_" + std::to_string(id); }
    const Vec3& Direction() const { return m_direction; }
    void SetDirection(const Vec3& way);  // turns there
    void OnDetectEnemyInRange(BaseUnit* enemy) override;
    void OnEnemyGetOutRange(BaseUnit* enemy) override;
    void OnCancelCombat() override;
    void ChallengeEnemy(BaseEnemy* enemy);
    virtual void EngageEnemy(BaseEnemy* enemy);
    void Stun(float time) override;
    void RemoveStun() override;
    void OnStunned() override;
    void OnStunExpired() override;
    void Attack() override;
    void StopAttack();
    void Flip();
    void ResetReadyToAttack();

    // ---- His skills
    virtual void UpgradeSkill(int id, int level);
    virtual bool CheckSkillCondition(int id) const;
    void CastSkillHeal();
    void CastSkillBuff();
    void CastSkillBerserk();

    // ---- His eyes, and those of others
    virtual void ActiveDetectRange(bool isOn);
    virtual void SetActiveDetectRange(bool isOn);  // the same, and keeps the radius for later
    void SetUnitDetectAttack(bool isSeen) override;
    virtual void ShowHealthBar();

protected:
    void OnEnable() override;
    void OnDisable() override;
    void HandleOnAttack(float damage, DamageType, AttackType, BaseUnit* attacker, BaseUnit* victim) override;
    void HandleOnGetKilled(float damage, DamageType, AttackType, BaseUnit* attacker, BaseUnit* victim) override;
    void TakeDamage(float damage, DamageType, AttackType, BaseUnit* attacker, BaseUnit* victim) override;
    virtual void ExecuteNoneState();
    virtual void ExecuteRallyState();
    virtual void ExecuteAttackState();
    virtual void SkillAttack();  // the first that can be cast
    virtual void NormalAttack();
    virtual void DetectNewEnemy(BaseEnemy* enemy);
    virtual void OnDeath();
    virtual void UpdateOffice(BaseUnit* victim);  // what the player's upgrades add to a blow

private:
    AI_STATE m_state = AI_STATE::NONE;
    Vec3 m_direction, m_combatPoint;
    bool m_canRegen = false;
    float m_detectRangeCache = 0;
    AttackType m_attackType = AttackType::MELEE;
};
