#pragma once
#include "base_hero_data_module.h"
#include "base_hero_movement_module.h"
#include "base_hero_skill_module.h"
#include "base_hero_sound_module.h"
#include "battle/units/duelist.h"
#include "battle/units/range.h"
#include "ids/effect_id.h"
#include "picture/health_bar.h"

class BaseEnemy;

// Base class of all heroes. The player moves a hero and casts one of the skills; everything else is automatic: return
// to the post, rest and heal there, block enemies nearby, die, and revive in place.
//
// Animation events deal the damage: "attack0" and "attack1" call Attack, "attack2" and "attack3" call AttackRange.
class BaseHero : public Duelist, public IUpdatable {
public:
    BaseHero();  // as BaseUnit()
    BaseHero(const BaseHero&);
    ~BaseHero() override;
    Ref<HealthBar> healthBar;
    Ref<Node> aura, graveGo;
    Ref<Range> myDetectRange;  // for ranged attacks; null without them
    EffectId::Value rebornEffect = EffectId::NONE;
    FIELDS(Duelist, healthBar, aura, graveGo, myDetectRange, rebornEffect)
    OPERATIONS(Duelist, AttackRange)

    Event<> onExpChange, onHeroBeginAttack, onHeroDealDamageAttack, heroSelected;
    Event<BaseHero*> onHeroRevive;
    Event<const Vec3&> onHeroMove;    // the destination that the player chose
    Event<> skillCast, skillDropped;  // by the player; dropped when another order replaces the cast
    Event<> ordersRefused;            // cancels a pending choice of destination

    float timeCooldownRally = 0;  // idle seconds before the hero rests
    float timeRevive = 0, moveSpeedFast = 0;
    bool isCommanded = false;  // by the player; summoned heroes act on their own
    int level = 0;
    float exp = 0, expUpLevel = 0;
    HeroState myState = HeroState::NONE;
    float timeReviveCurrent = 0;

    Ref<BaseHeroSoundModule> soundModule;
    Ref<BaseHeroMovementModule> movementModule;
    BaseHeroDataModule dataModule;
    BaseHeroSkillModule skillModule;

    // ---- Life cycle
    virtual void InitHero(bool isFirst);
    void Init() override;
    virtual void LoadData();
    virtual void InitSkill();
    void UpdateManually() override;
    std::string MyName() const override;
    std::string GetUnitTagKey() const override { return "hero/hero_tag_" + std::to_string(id); }
    virtual bool IsRealHero() const { return true; }  // false for clones, summons and power items
    virtual void Dead();
    virtual void Revive();
    void SetHealth(float value);
    void Heal(float amount) override;
    void SetActiveHealthBar(bool isActive);
    void SetActiveAura(bool isActive);
    void SetExpEnemyKill(const BaseEnemy* enemy);
    void SetState(HeroState state) { myState = state; }

    // ---- Orders
    void SelectUnit() override;
    void HandleOnSelectPosition(const Vec3& position);
    virtual void Move(const Vec3& position, HeroMoveType type);
    virtual void Skill(const Vec3& position);
    virtual void CancelSkill();
    virtual void PlaySkillActive(const Vec3& position, const std::vector<BaseUnit*>& targets);
    virtual void OnLastChargeSpent() {}
    virtual void SelectSkillHero() {}
    virtual void CancelSelectSkillHero() {}
    virtual bool CheckCanAutoSelectSkill() const { return true; }
    bool CheckCanUseSkill() const { return !isSilent && !IsStun(); }
    void ImmuneToSkill();  // refuses debuffs and postpones orders until removed
    void RemoveImmuneToSkill();

    // ---- Combat
    void Attack() override;
    virtual void AttackRange() {}
    virtual void HeroAttack();
    virtual void StartMeleeAttack();
    virtual void StartRangeAttack();
    virtual void PlayAttackSound() { PlaySound(SoundType::ATTACK); }
    virtual void HandleOnHeroDealDamageAttack();
    void InvokeEventOnHeroDealDamageAttack() { onHeroDealDamageAttack.Raise(); }
    Duelist* NearEnemy() const;  // the best melee target, or null
    BaseUnit* FarEnemy() const;  // the best ranged target, or null
    bool CanGoFor(const BaseUnit& enemy) const;
    void SetDetectRange(bool isOn);  // while off, the hero detects no enemies
    bool isShooting = false;         // fights at range, not in melee
    bool canListenAttack = true;     // may look for a new target
    bool canFight = true;            // false blocks all attacks
    void OnCancelCombat() override;
    Vec3 PlaceBy(const BaseUnit& enemy) const;
    void OnDetectEnemyInRange(BaseUnit* enemy) override;  // in melee range
    void OnEnemyGetOutRange(BaseUnit* enemy) override;
    bool CheckIsMeleeAttack() const;
    void UpdateAttackAnimationSpeed() override;
    float DamageBeforeArmour(const Hit& hit) override;
    bool CheckCanTakeDamage() const override { return !isDead; }
    Vec3 GetFuturePosition(float time) const override;

    // ---- Stuns
    void Stun(float time) override;
    void RemoveStun() override;
    virtual void SetStun(float time);
    virtual void ExpireStun();
    void SetInSight(bool isSeen) override;

    virtual void SetTriggerAnim(const std::string& name) { myAnim->SetTrigger(name); }
    void PlaySound(SoundType type, int index = -1) { soundModule->PlaySound(type, index); }
    void PlaySkillSound(int skill, int index = -1);

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void HandleOnTakeDamage(const Hit& hit) override;
    void HandleOnGetKilled(const Hit& hit) override;
    void TakeDamage(const Hit& hit) override;
    void ShowHealthBar() override;
    void HandleOnMoveComplete(const Vec3&);
    float RandomRangedDamage() const { return std::max(GetRangedDamageRandom(), 0.0f); }
    void DealBonusDamage(BaseUnit& enemy);  // from runes, on each attack

private:
    // one for each HeroState
    void UpdateIdle();
    void UpdateRally();
    void UpdateAttack();
    void UpdateCheckAttack();
    void UpdateDead();
    void ReturnToPost();
    void LookForEnemy();
    bool FindsEnemy();
    void GoFight(Duelist& enemy);
    bool HasCome();
    bool CheckCanAttack() const;
    // event handlers
    void OnEnemyInRange(BaseUnit* enemy);
    void OnEnemyOutRange(BaseUnit* enemy);
    void LevelUp(int levels);  // all at once, with one effect and sound
    void RegisterEventUpgradePurple();
    void HandleOnNewEffectAddUpgradePurple(Status* effect);
    void HandleOnHeroRevive(BaseHero*);
    void HandleOnTakeDamageSound(const Hit& hit);
    void ShowGrave();
    Routine StayingStunned(float seconds);
    float m_timeRandomIdle = 0;
    bool m_hidesHealthBar = false, m_isImmuneToSkill = false;
    RoutineRef m_stun;
};
