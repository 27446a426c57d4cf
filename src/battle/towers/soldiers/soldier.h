#pragma once
#include "battle/units/melee_unit.h"
#include "battle/units/unit_skill.h"
#include "soldier_rally_module.h"

class BarrackTower;
class HealthBarModule;

// A foot soldier who holds his post and fights the ground enemies that come near it. He blocks the first free enemy,
// else he helps somebody. His blows land when his clips say so. He lies where he fell for three seconds; then his
// barracks hears of it.
class Soldier : public MeleeUnit, public IUpdatable {
public:
    Soldier();  // as BaseUnit()
    Soldier(const Soldier&);
    ~Soldier() override;
    enum class AI_STATE { IDLE, RALLY, ATTACK, DIE };  // at his post, on his way there, fighting or going to, dead
    std::vector<UnitSkill> mySkills;                   // in the order in which his barracks teaches them
    FIELDS(MeleeUnit, mySkills)
    OPERATIONS(MeleeUnit, Flip, CastSkillHeal, CastSkillBuff, CastSkillBerserk)

    Ref<BarrackTower> myBarracks;          // who trained him; absent for the summoned and for the map's own guards
    Ref<HealthBarModule> healthBarModule;  // found among his children
    SoldierRallyModule soldierRallyModule;

    // ---- His life
    using MeleeUnit::Init;
    virtual void Init(BarrackTower* barracks, const Vec3& rallyPoint, int index);  // which place in the troop
    virtual void SetNewRallyPoint(const Vec3& point, bool isRallyFromTower);       // from his tower: the fallen stay
    virtual void ReturnToPool();                                                   // back to the pool
    void ReplaceSoldier(const Soldier& old);                                       // takes over his place and his fight
    void UpdateManually() override;

    // ---- What he does
    AI_STATE MyState() const { return m_state; }
    virtual void SetMyState(AI_STATE state);
    bool IsMoving() const { return m_state == AI_STATE::RALLY || (m_state == AI_STATE::ATTACK && !isInPosition); }
    bool CanAttack() const { return canAttack && !IsStunned(); }
    bool CanTakeDamage() const override { return !isDead; }
    std::string MyName() const override;  // his barracks'
    std::string GetUnitTagKey() const override { return "tower/soldier_tag_" + std::to_string(id); }
    void SetDirection(const Vec3& direction);  // turns there
    void Face(const Vec3& place);
    void SetAnimation(const std::string& trigger);
    void OnDetectEnemyInRange(BaseUnit* enemy) override;
    void OnEnemyGetOutRange(BaseUnit* enemy) override;
    void OnCancelCombat() override;
    void StartCombat(MeleeUnit& enemy);
    void Stun(float time) override;
    void RemoveStun() override;
    void OnStunned() override;
    void OnStunExpired() override;
    void Attack() override;
    void Flip() { SetFacingRight(!IsFacingRight()); }

    // ---- His skills
    virtual void UpgradeSkill(int id, int level);
    virtual bool CanPlaySkill(int id) const;
    // For clips. They go by the place in mySkills, whatever the skill there does.
    void CastSkillHeal() { CastSkill(0); }
    void CastSkillBuff() { CastSkill(1); }
    void CastSkillBerserk() { CastSkill(0); }
    template<class T>
    struct SkillAtLevel {
        const T* skill = nullptr;  // none: he does not know it
        int level = 0;
        explicit operator bool() const { return skill; }
    };
    template<class T>
    SkillAtLevel<T> FindSkill() const {
        for (const UnitSkill& unitSkill : mySkills)
            if (const T* skill = unitSkill.FindUnlocked<T>()) return {skill, unitSkill.level};
        return {};
    }
    virtual void ApplyUpgradeEffects(BaseUnit* victim);  // what the player's upgrades add to a blow

    // ---- His eyes, and those of others
    virtual void SetDetecting(bool isOn);
    void SetDetectable(bool isSeen) override;

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void HandleOnAttack(const Hit& hit) override;
    void HandleOnDealDamage(const Hit& hit) override;
    void HandleOnGetKilled(const Hit& hit) override;
    void TakeDamage(const Hit& hit) override;
    void ShowHealthBar() override;
    virtual void ExecuteIdleState();
    virtual MeleeUnit* FindComradeOpponent() const;  // somebody near, whom he could help to fight
    virtual void ExecuteRallyState();
    virtual void ExecuteAttackState();
    void AttackIfReady();        // a skill or a blow, if he is ready for one
    virtual void SkillAttack();  // the first that can be cast
    virtual void NormalAttack();
    virtual std::string ChooseAttackClip() const { return "attack"; }  // the clip
    virtual void DetectNewEnemy(MeleeUnit* enemy);
    virtual void OnDeath();
    virtual void PlayDeathSound() const;

private:
    bool HasArrivedAt(const Vec3& place) const;
    void StepTowards(const Vec3& place);
    void Approach(const BaseUnit& enemy);
    Vec3 AttackPositionFor(const BaseUnit& enemy) const;
    void PursueShooter(BaseUnit* shooter);
    void FinishApproach();
    void CastSkill(int id);
    Routine CoolingDown(int id);
    void Regenerate();
    void AllowRegen() { m_canRegen = true; }
    void TurnAround();
    AI_STATE m_state = AI_STATE::IDLE;
    Vec3 m_direction, m_combatPoint;
    bool m_canRegen = false;
};
