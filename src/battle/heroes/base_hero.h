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

// A hero: the player sends him about and casts one of his skills; for the rest he looks after himself. He goes back to
// his post, rests there, blocks who comes near, falls, and gets up again where he fell.
//
// His clips strike: "attack0" and "attack1" call Attack, "attack2" and "attack3" call AttackRange. A hero's own class
// changes only what makes him different.
class BaseHero : public Duelist, public IUpdatable {
public:
    BaseHero();  // as BaseUnit()
    BaseHero(const BaseHero&);
    ~BaseHero() override;
    Ref<HealthBar> healthBar;
    Ref<Node> aura, graveGo;
    Ref<Range> myDetectRange;  // how far he shoots; only some have one
    EffectId::Value rebornEffect = EffectId::NONE;
    FIELDS(Duelist, healthBar, aura, graveGo, myDetectRange, rebornEffect)
    OPERATIONS(Duelist, AttackRange)

    Event<> onExpChange, onHeroBeginAttack, onHeroDealDamageAttack, heroSelected;
    Event<BaseHero*> onHeroRevive;
    Event<const Vec3&> onHeroMove;    // where the player sends him
    Event<> skillCast, skillDropped;  // the player's; dropped for another order
    Event<> ordersRefused;            // he waits for no place any more

    float timeCooldownRally = 0;  // idle seconds until he rests
    float timeRevive = 0, moveSpeedFast = 0;
    bool isCommanded = false;  // by the player; summoned ones look after themselves
    int level = 0;
    float exp = 0, expUpLevel = 0;
    HeroState myState = HeroState::NONE;
    float timeReviveCurrent = 0;

    Ref<BaseHeroSoundModule> soundModule;
    Ref<BaseHeroMovementModule> movementModule;
    BaseHeroDataModule dataModule;
    BaseHeroSkillModule skillModule;

    // ---- His life
    virtual void InitHero(bool isFirst);
    void Init() override;
    virtual void LoadData();
    virtual void InitSkill();
    void UpdateManually() override;
    std::string MyName() const override;
    std::string GetUnitTagKey() const override { return "hero/hero_tag_" + std::to_string(id); }
    virtual bool IsRealHero() const { return true; }  // not a clone, a summoned one, a power item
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
    void ImmuneToSkill();  // refuses debuffs and lets orders wait, until it is taken back
    void RemoveImmuneToSkill();

    // ---- Fights
    void Attack() override;
    virtual void AttackRange() {}
    virtual void HeroAttack();
    virtual void StartMeleeAttack();
    virtual void StartRangeAttack();
    virtual void PlayAttackSound() { PlaySound(SoundType::ATTACK); }
    virtual void HandleOnHeroDealDamageAttack();
    void InvokeEventOnHeroDealDamageAttack() { onHeroDealDamageAttack.Raise(); }
    Duelist* NearEnemy() const;  // for his sword
    BaseUnit* FarEnemy() const;  // for whatever he shoots with
    bool CanGoFor(const BaseUnit& enemy) const;
    void SetDetectRange(bool isOn);  // he sees nobody while it is off
    bool isShooting = false;         // not with his sword
    bool canListenAttack = true;     // he may look for somebody
    bool canFight = true;            // at all
    void OnCancelCombat() override;
    Vec3 PlaceBy(const BaseUnit& enemy) const;
    void OnDetectEnemyInRange(BaseUnit* enemy) override;  // by swords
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
    void DealBonusDamage(BaseUnit& enemy);  // what his runes add to an attack

private:
    // the states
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
    // who comes and goes
    void OnEnemyInRange(BaseUnit* enemy);
    void OnEnemyOutRange(BaseUnit* enemy);
    void LevelUp(int levels);  // at once: seen and heard as one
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
