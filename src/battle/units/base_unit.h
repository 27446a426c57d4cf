#pragma once
#include "base/types/combat.h"
#include "battle/tap_target.h"
#include "design/units/stat_limits.h"
#include "hit.h"
#include "stat.h"
#include "status_effect.h"
#include "unit_animation.h"

class BaseUnitData;
class DetectionRange;
struct UnitStats;

using CombatEvent = Event<const Hit&>;

// Of which damage a unit takes more or less. ANY: of each but KO, which nothing changes.
enum class DamageChangeType { PHYSICS = 0, MAGIC = 1, DIRECT = 2, KO = 4, ANY = 5 };

class IStunnable {
public:
    virtual void Stun(float time) = 0;
    virtual void RemoveStun() = 0;

protected:
    ~IStunnable() = default;
};

// Everybody who fights, is fought, or carries effects: heroes, towers, soldiers, enemies.
//
// One blow is a chain of events, each raised inside one before it:
//     attacker Attack() > onAttack (may become a critical hit) > victim onGetAttacked > onTakeDamage > TakeDamage()
//     > attacker onDealDamage with the health that was lost > victim onGetKilled > attacker onKill.
// The unit's own handler is the first of each event and calls the next, so an override changes the blow: a dodge is a
// HandleOnTakeDamage that does not call the base. Enter where it fits: LaunchAttack still rolls for a critical hit,
// ReceiveAttack does not (poison, most spells), ReceiveDamage also passes by those who listen for attacks.
//
// A life begins with Init, for which the "max" numbers are the bases of the current ones. Others change current numbers
// only, through Stat. A unit that is switched off loses its effects at once, so a pool gets it back clean. Keep units
// as PooledRef, except in lists that a range keeps, which hears of everybody who leaves.
class BaseUnit : public Component, public IStunnable, public TapTarget {
public:
    BaseUnit();  // these three stand in its source file: each of its many classes would compile them anew
    BaseUnit(const BaseUnit&);
    ~BaseUnit() override;
    int id = 0;
    std::string myIcon, myAvatar;  // pictures for the display
    std::string myName;
    float maxHealth = 0, health = 0;
    float maxMoveSpeed = 0, maxAttackInterval = 0, maxArmor = 0, maxResistance = 0, maxAttackRange = 0,
          maxCritDamage = 0, maxRegenRate = 0, maxLifeSteal = 0;
    int maxCritChance = 0;
    Stat moveSpeed, armor, resistance, attackRange, regenRate, lifeSteal;
    Stat attackInterval{StatLimits::MIN_ATTACK_INTERVAL,
                        StatLimits::MAX_ATTACK_INTERVAL};  // seconds between two attacks
    Stat minDamage{StatLimits::MIN_DAMAGE}, maxDamage{StatLimits::MIN_DAMAGE};
    Stat minRangedDamage{StatLimits::MIN_DAMAGE}, maxRangedDamage{StatLimits::MIN_DAMAGE};
    Stat critChance, critDamage;  // percent; percent on top
    int cost = 0;                 // gold for a tower; lights that go out when an enemy gets through
    float meleeDistance = 0.3f;   // how far from its middle it stands to fight
    std::vector<UnitType> myType;
    UnitSize mySize = UnitSize::TINY;
    Ref<UnitAnimation> myAnim;  // on itself or a child, found when created; may be absent
    Vec3 effectPoint{0, 0.3f, -0.01f}, effectHeadPoint{0, 0.6f, -0.01f};  // body and head, from its feet
    DamageType damageType = DamageType::PHYSICS, rangedDamageType = DamageType::PHYSICS;
    FIELDS(Component, id, myIcon, myAvatar, meleeDistance, myType, mySize, myAnim, effectPoint, effectHeadPoint,
           damageType, rangedDamageType)
    OPERATIONS(Component, Attack)

    PooledRef<BaseUnit> target;
    Ref<DetectionRange> myRange;               // its eyes: the first among its children; may be absent
    std::vector<Ref<StatusEffect>> myEffects;  // in order of application
    bool isReadyToAttack = false;              // its attack interval is over
    bool canAttack = false, isSilenced = false, isDead = false;
    bool isImmortal = false;  // nothing hurts it
    float attackAnimationSpeed = 1, moveAnimationSpeed = 1;

    // ---- Its life
    virtual void SetData(const BaseUnitData* data);  // an untrained unit of this row
    void SetStats(const UnitStats& stats);           // its "max" numbers
    virtual void Init();                             // a new life
    bool IsDeadOrDying() const { return health <= 0 || isDead; }
    virtual std::string MyName() const { return myName; }
    virtual void SetMyName(const std::string& name) { myName = name; }
    virtual std::string GetUnitTagKey() const { return std::to_string(id); }  // of the text that describes it
    std::string GetUnitTag() const;
    bool IsType(UnitType type) const { return std::find(myType.begin(), myType.end(), type) != myType.end(); }

    // ---- Blows
    CombatEvent onAttack, onGetAttacked, onDealDamage, onTakeDamage, onGetKilled, onKill, onCrit;
    void LaunchAttack(const Hit& hit);
    void ReceiveAttack(Hit hit);
    void ReceiveDamage(Hit hit);
    void RaiseDealDamage(const Hit& hit);
    void RaiseGetKilled(const Hit& hit);
    void RaiseKill(const Hit& hit);
    void RaiseCrit(const Hit& hit);
    virtual void Attack();            // strikes at `target`
    void DelayAttack(float seconds);  // neither blow nor skill before
    void DelayAttack();               // nor before somebody says so
    void EndAttackCooldown() { isReadyToAttack = true; }
    virtual void HandleOnAttack(const Hit& hit);
    virtual void HandleOnGetAttacked(const Hit& hit);
    virtual void HandleOnTakeDamage(const Hit& hit);
    virtual void HandleOnDealDamage(const Hit&) {}
    virtual void HandleOnGetKilled(const Hit& hit);
    virtual void HandleOnKill(const Hit&) {}
    void HandleOnCrit(const Hit&);
    virtual void NotifyKiller(const Hit& hit);
    void ShowDeathEffect(const Hit& hit);
    virtual void TakeDamage(const Hit& hit);
    virtual void Heal(float amount);  // up to its full health; the dead stay dead
    // The attacker's word on a hit, before armour: what it becomes.
    virtual float DamageBeforeArmour(const Hit& hit) { return hit.damage; }

    static constexpr float kKnockOutDamage = 1e13f;  // the damage of KO: no health survives it
    float RollDamage() const;
    float RollRangedDamage() const;
    float DamageAfterArmour(float damage, DamageType type) const;  // after armour or resistance alone
    float DamageTaken(float damage, DamageType type) const;
    // More (0.25) or less (-0.3) damage taken, until `who` sets it to 0: it outlives the unit's life.
    void ChangeDamageTaken(const void* source, float change, DamageChangeType type) {
        m_damageTakenChanges[size_t(type)].Add(source, change);
    }
    static DamageChangeType GetDamageChangeType(DamageType type, bool affectsAllTypes);
    std::array<Stat*, 4> DamageStats() { return {&minDamage, &maxDamage, &minRangedDamage, &maxRangedDamage}; }

    // ---- Stunned, immortal
    bool IsStunned() const { return m_isStunned; }
    void SetStunned(bool isStunned);                            // with OnStunned or OnStunExpired
    void Stun(float /*time*/) override { m_isStunned = true; }  // until RemoveStun; for a time: Afflict::Stun
    void RemoveStun() override { m_isStunned = false; }
    virtual void OnStunned() {}
    virtual void OnStunExpired() {}
    void SetImmortal(bool isOn);
    void SetImmortalFor(float seconds);  // the newest call counts

    // ---- Effects on it
    Event<StatusEffect*> onNewEffectAdded;  // clear its isAccepted to refuse it
    Event<BaseUnit*, StatusEffect*> onEffectRemoved;
    void RaiseNewEffectAdded(StatusEffect& effect);
    void RaiseEffectRemoved(StatusEffect& effect) { onEffectRemoved.Raise(this, &effect); }
    void AddDebuffImmunity() { onNewEffectAdded.Add<&BaseUnit::HandleOnNewEffectAdded>(this); }  // accepts no debuff
    void RemoveDebuffImmunity() { onNewEffectAdded.Remove<&BaseUnit::HandleOnNewEffectAdded>(this); }
    void HandleOnNewEffectAdded(StatusEffect* effect);
    void RemoveAllEffects();
    void RemoveAllEffects(int effectId);
    void RemoveEffect(int effectId);  // the first
    void RemoveEffect(EFFECT_TYPE type);
    void RemoveDebuffs();                          // all that are no buffs
    StatusEffect* FindEffect(int effectId) const;  // the first, or none
    bool HasEffect(int effectId) const { return FindEffect(effectId); }
    std::vector<StatusEffect*> GetEffects(int effectId) const;
    template<class T>
    std::vector<T*> GetEffects() const {
        std::vector<T*> found;
        for (StatusEffect* effect : myEffects)
            if (T* one = effect->As<T>()) found.push_back(one);
        return found;
    }
    template<class T>
    bool HasEffect() const {
        return std::any_of(myEffects.begin(), myEffects.end(), [](StatusEffect* effect) { return effect->As<T>(); });
    }
    template<class T>
    bool HasSeveralEffects() const {
        return std::count_if(myEffects.begin(), myEffects.end(), [](StatusEffect* effect) { return effect->As<T>(); }) >
               1;
    }

    // ---- Who fights whom, and where
    virtual bool CanBeTargeted() const { return true; }
    virtual bool CanBeRaised() const { return true; }
    virtual bool CanTakeDamage() const { return false; }
    virtual bool IsTarget(const BaseUnit* unit) const { return target.Get() == unit; }
    virtual bool IsFacingRight() const { return myAnim && myAnim->IsFacingRight(); }
    virtual void OnDetectEnemyInRange(BaseUnit* /*enemy*/) {}  // its eyes tell
    virtual void OnEnemyGetOutRange(BaseUnit* /*enemy*/) {}    // the fallen, too
    BaseUnit* FindDetectedEnemy(int index);                    // the living one in sight, counted from the target
    virtual void SetLayer(int layer) { GetNode().SetLayer(layer); }
    virtual void SetDetectable(bool isDetectable);  // by ranges
    virtual void HideFor(float seconds);            // unseen for so long
    virtual void OnCancelCombat() {}
    virtual void SelectUnit();  // its numbers are shown
    void HandleTap() override { SelectUnit(); }
    bool CanBeTapped() const override { return !isDead; }
    bool IsShownBy(const Drawable& picture) const override { return dynamic_cast<const UnitAnimation*>(&picture); }

    // ---- Places and looks
    Vec3 Position() const { return GetNode().Position(); }
    Vec3 EffectPoint() const { return Position() + effectPoint; }
    Vec3 EffectHeadPoint() const { return Position() + effectHeadPoint; }
    Vec2 DrawOffset() const {
        return myAnim ? myAnim->drawOffset : Vec2();
    }                                                                       // so far from there it is drawn in a crowd
    Vec3 DrawnEffectPoint() const { return EffectPoint() + DrawOffset(); }  // for what only shows that it was hit
    virtual Vec3 GetFuturePosition(float /*seconds*/) const { return Position(); }
    virtual Vec3 FutureEffectPoint(float seconds) const { return GetFuturePosition(seconds) + effectPoint; }
    float HeightRatio() const { return effectHeadPoint.y / 0.6f; }  // to a soldier's
    virtual void SetFacingRight(bool isRight);                      // to the right
    void SetAttackAnimationSpeed(float ratio);
    void SetMoveAnimationSpeed(float ratio);
    virtual void UpdateAttackAnimationSpeed() {}  // its attacks come faster or slower now
    virtual Material GetDefaultMaterial() const { return Material::PLAIN; }

    // ---- Changes that are seen, until `who` sets them to 1
    void ChangeMoveSpeed(const void* source, float factor);                         // as it walks
    void ChangeAttackInterval(const void* source, float factor, float amount = 0);  // times so long, plus seconds
    void SpeedUpAttacks(const void* source, float factor);                          // its blows look faster, too

protected:
    void OnCreate() override;  // subclasses call these two as well
    void OnDisable() override;
    virtual void ShowHealthBar() {}
    virtual void EscapeDeath() {}  // a blow has felled it: the last chance

private:
    // Each that sits on it now. Some end meanwhile, and what comes in their place is passed by.
    template<class Act>
    void ForEachEffect(const Act& act) {
        for (size_t i = 0, remaining = myEffects.size(); remaining && i < myEffects.size(); --remaining) {
            const Ref<StatusEffect> effect = myEffects[i];
            act(*effect);
            if (i < myEffects.size() && myEffects[i] == effect) ++i;
        }
    }
    void ExpireImmortal() { isImmortal = false; }
    void EndHiding() { SetDetectable(true); }
    bool m_isStunned = false;
    int m_previousLayer = 0;
    std::array<Stat, 6> m_damageTakenChanges;  // by DamageChangeType
};
