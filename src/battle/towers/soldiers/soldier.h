#pragma once
#include "base/sound/sound_choice.h"
#include "battle/units/melee_unit.h"
#include "battle/units/unit_skill.h"
#include "soldier_rally_module.h"

class BarrackTower;
class HealthBarModule;

// A soldier that stands at a post and fights ground enemies that come near. The soldier prefers an enemy without a
// blocker, and otherwise helps a comrade. Clip events deal the damage. The body stays for three seconds after death.
// Then the barracks can replace the soldier.
class Soldier : public MeleeUnit, public IUpdatable {
public:
    Soldier();  // these three are in the source file, to compile them only once
    Soldier(const Soldier&);
    ~Soldier() override;
    enum class AI_STATE { IDLE, RALLY, ATTACK, DIE };  // ATTACK includes the way to the enemy
    std::vector<UnitSkill> mySkills;                   // in the order of the barracks' skills
    SoundChoice attackSound, dieSound;
    FIELDS(MeleeUnit, mySkills, attackSound, dieSound)
    OPERATIONS(MeleeUnit, Flip, CastSkillHeal, CastSkillBuff, CastSkillBerserk)

    Ref<BarrackTower> myBarracks;          // null for summoned soldiers and for those of the map
    Ref<HealthBarModule> healthBarModule;  // found among the child objects
    SoldierRallyModule soldierRallyModule;

    // ---- Life cycle
    using MeleeUnit::Init;
    virtual void Init(BarrackTower* barracks, const Vec3& rallyPoint, int index);  // index: of the post
    virtual void SetNewRallyPoint(const Vec3& point);                              // no effect on a dead soldier
    virtual void ReturnToPool();
    void ReplaceSoldier(const Soldier& old);  // takes over the position and the fight
    void UpdateManually() override;

    // ---- Movement and combat
    AI_STATE MyState() const { return m_state; }
    virtual void SetMyState(AI_STATE state);
    bool IsMoving() const {
        return m_state == AI_STATE::RALLY || (m_state == AI_STATE::ATTACK && !isInPosition && !IsCasting());
    }
    bool IsCasting() const;  // a skill has begun and not yet taken effect; the soldier does nothing else until then
    bool IsFreeToAttack() const { return canAttack && !IsStunned(); }
    bool CanTakeDamage() const override { return !isDead; }
    std::string MyName() const override;  // that of the barracks
    std::string GetDescriptionKey() const override { return "tower/soldier_tag_" + std::to_string(id); }
    bool IsAtTheDoor() const;                  // walks so close to the barracks that it covers the door
    void SelectUnit() override;                // at the door, selects the barracks
    void SetDirection(const Vec3& direction);  // also turns the figure
    void Face(const Vec3& place);
    virtual void SetAnimation(const std::string& trigger);
    void OnUnitLeftRange(BaseUnit* enemy) override;
    void CancelCombat() override;
    void StartCombat(MeleeUnit& enemy);
    void Stun(float time) override;
    void RemoveStun() override;
    void Attack() override;
    void Flip() { SetFacingRight(!IsFacingRight()); }

    // ---- Skills
    virtual void UpgradeSkill(int skill, int level);
    virtual bool CanPlaySkill(int skill) const;
    // Clip events call these. Each casts the skill at a fixed index in mySkills, whatever that skill does.
    void CastSkillHeal() { CastSkill(0); }
    void CastSkillBuff() { CastSkill(1); }
    void CastSkillBerserk() { CastSkill(0); }
    template<class T>
    struct SkillAtLevel {
        const T* skill = nullptr;  // null if no skill of this type is unlocked
        int level = 0;
        explicit operator bool() const { return skill; }
    };
    template<class T>
    SkillAtLevel<T> FindSkill() const {
        for (const UnitSkill& unitSkill : mySkills)
            if (const T* skill = unitSkill.FindUnlocked<T>()) return {skill, unitSkill.level};
        return {};
    }
    virtual void ApplyUpgradeEffects(BaseUnit* victim);  // stuns, from the player's upgrades

    // ---- Detection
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
    MeleeUnit* FindEnemyInRange() const;
    virtual MeleeUnit* FindComradeOpponent() const;  // an enemy that a comrade nearby is blocking, or null
    virtual void ExecuteRallyState();
    virtual void ExecuteAttackState();
    void AttackIfReady();        // plays a skill or a normal attack
    virtual void SkillAttack();  // plays the first skill that is ready
    virtual void NormalAttack();
    virtual std::string ChooseAttackClip() const;
    virtual void DetectNewEnemy(MeleeUnit* enemy);
    virtual void OnDeath();

private:
    bool HasArrivedAt(const Vec3& place) const;
    void StepTowards(const Vec3& place);
    void Approach(const BaseUnit& enemy);
    Vec3 AttackPositionFor(const BaseUnit& enemy) const;
    void PursueShooter(BaseUnit* shooter);
    void FinishApproach();
    void CastSkill(int skill);
    Routine CoolingDown(int skill);
    void Regenerate();
    void AllowRegen() { m_canRegen = true; }
    void TurnAround();
    AI_STATE m_state = AI_STATE::IDLE;
    Vec3 m_direction, m_combatPoint;
    bool m_canRegen = false;
};
