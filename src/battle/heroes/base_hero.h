#pragma once
#include "base_hero_data_module.h"
#include "base_hero_movement_module.h"
#include "base_hero_skill_module.h"
#include "base_hero_sound_module.h"
#include "battle/units/detection_range.h"
#include "battle/units/melee_unit.h"
#include "picture/health_bar.h"

class BaseEnemy;

// Base class of all heroes. The player moves a hero and casts one of the skills; everything else is automatic: return
// to the rally point, rest and heal there, block enemies nearby, die, and revive in place.
//
// Animation events deal the damage: they call Attack in the animations "attack0" and "attack1", and RangedAttack in
// "attack2" and "attack3".
class BaseHero : public MeleeUnit, public IUpdatable {
public:
    BaseHero();  // these three are in the source file, to compile them only once
    BaseHero(const BaseHero&);
    ~BaseHero() override;
    Ref<HealthBar> healthBar;
    Ref<Node> aura, grave;              // the ring under the hero; the picture in place of a dead hero
    Ref<DetectionRange> shootingRange;  // for ranged attacks; null without them
    FIELDS(MeleeUnit, healthBar, aura, grave, shootingRange)
    OPERATIONS(MeleeUnit, RangedAttack)

    Event<> onExpChange, onHeroBeginAttack, onHeroAttackHit, heroSelected;
    Event<BaseHero*> onHeroRevive;
    Event<const Vec3&> onHeroMove;      // with the destination that the player has chosen
    Event<> skillCast, skillCancelled;  // of the player's skill; cancelled: a new order has replaced the cast
    Event<> ordersRefused;              // the hero stops accepting orders, so the player must stop aiming

    float restDelay = 0;  // idle seconds before the hero rests
    float reviveTime = 0, fastMoveSpeed = 0;
    bool isPlayerControlled = false;  // false for summoned heroes, which spend no skill charges
    int level = 0;
    float exp = 0, nextLevelExp = 0;
    HeroState myState = HeroState::NONE;
    float remainingReviveTime = 0;

    Ref<BaseHeroSoundModule> soundModule;
    Ref<BaseHeroMovementModule> movementModule;
    BaseHeroDataModule dataModule;
    BaseHeroSkillModule skillModule;

    // ---- Life cycle
    virtual void InitHero(bool isFirst);  // starts a life; isFirst: also loads the stats and skills
    void Init() override;
    virtual void LoadData();
    virtual void InitSkills();
    void UpdateManually() override;
    std::string MyName() const override;
    std::string GetDescriptionKey() const override { return "hero/hero_tag_" + std::to_string(id); }
    virtual bool IsRealHero() const { return true; }  // false for mirror images and other summoned heroes
    virtual void Die();
    virtual void Revive();
    void SetHealth(float value);
    void Heal(float amount) override;
    void SetHealthBarVisible(bool isVisible);
    void SetAuraVisible(bool isVisible);
    void GainKillExp(const BaseEnemy* enemy);
    void SetState(HeroState state) { myState = state; }

    // ---- Orders
    void SelectUnit() override;
    void OrderMove(const Vec3& position);
    virtual void Move(const Vec3& position, PathType type);
    virtual void OrderSkill(const Vec3& position);
    virtual void CancelSkill();
    virtual void CastPlayerSkill(const Vec3& position, const std::vector<BaseUnit*>& targets);
    virtual void OnLastChargeSpent() {}
    virtual void StartAiming() {}
    virtual void CancelAiming() {}
    virtual bool CanAutoSelectSkill() const { return true; }  // whether the player may aim the next charge at once
    bool CanUseSkill() const { return !isSilenced && !IsStunned(); }
    void BeginProtectedCast();  // until EndProtectedCast, debuffs are refused and orders are postponed
    void EndProtectedCast();

    // ---- Combat
    void Attack() override;
    virtual void RangedAttack() {}
    virtual void BeginAttack();
    virtual void StartMeleeAttack();
    virtual void StartRangedAttack();
    virtual void PlayAttackSound() { PlaySound(SoundType::ATTACK); }
    virtual void HandleOnHeroAttackHit();
    MeleeUnit* FindMeleeTarget() const;  // the best melee target, or null
    BaseUnit* FindRangedTarget() const;  // the best ranged target, or null
    bool CanPursue(const BaseUnit& enemy) const;
    void SetDetecting(bool isOn);  // while off, the hero detects no enemies
    bool isShooting = false;       // fights at range, not in melee
    bool canAcquireTarget = true;  // may look for a new target
    bool canFight = true;          // false blocks all attacks
    void CancelCombat() override;
    Vec3 AttackPositionFor(const BaseUnit& enemy) const;
    void OnUnitEnteredRange(BaseUnit* enemy) override;  // called for the melee range
    void OnUnitLeftRange(BaseUnit* enemy) override;
    bool IsInMeleeCombat() const;
    void UpdateAttackAnimationSpeed() override;
    float DamageBeforeArmor(const Hit& hit) override;
    bool CanTakeDamage() const override { return !isDead; }
    Vec3 GetFuturePosition(float time) const override;

    // ---- Stuns
    void Stun(float time) override;
    void RemoveStun() override;
    void SetDetectable(bool isSeen) override;

    virtual void SetAnimation(const std::string& name) { myAnim->SetTrigger(name); }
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
    void DealBonusDamage(BaseUnit& enemy);  // from runes, with a chance on each hit

private:
    // called once a frame, depending on myState
    void UpdateIdle();
    void UpdateResting();
    void UpdateAttack();
    void UpdateApproach();
    void UpdateDead();
    void ReturnToRallyPoint();
    void LookForEnemy();
    bool TryFindEnemy();
    void StartCombat(MeleeUnit& enemy);
    bool TryArrive();
    void StopWalking();
    bool IsTargetValid() const;
    void OnEnemyInShootingRange(BaseUnit* enemy);
    void OnEnemyLeftShootingRange(BaseUnit* enemy);
    void LevelUp(int gainedLevels);  // all at once, with one effect and sound
    void RegisterPurpleUpgrades();
    void ShortenDebuff(StatusEffect* effect);
    void HandleOnHeroRevive(BaseHero*);
    void HandleOnTakeDamageSound(const Hit& hit);
    void ShowGrave();
    Routine StayingStunned(float seconds);
    float m_idleAnimationDelay = 0;
    bool m_isHealthBarHidden = false, m_isCastProtected = false;
    RoutineRef m_stun;
};
