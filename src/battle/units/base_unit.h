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

// What ChangeDamageTaken changes: damage of one DamageType, or of ANY type. Damage of the type KO never changes.
enum class DamageChangeType { PHYSICS, MAGIC, DIRECT, KO, ANY };

// Base class of everything that fights or has status effects: heroes, towers, soldiers, enemies.
//
// A hit is a chain of events, each raised by the handler of the one before it:
//     attacker Attack() > onAttack (may become a critical hit) > victim onGetAttacked > onTakeDamage > TakeDamage()
//     > attacker onDealDamage with the health that was lost > victim onGetKilled > attacker onKill.
// The unit's own handler is the first of each event and raises the next event, so an override can change the hit: a
// unit dodges if its HandleOnTakeDamage does not call the base class. Code can enter the chain at several points:
// LaunchAttack still rolls for a critical hit, ReceiveAttack does not (poison, most skills), ReceiveDamage also skips
// the handlers of onGetAttacked.
//
// Init starts a life. It resets each stat to the "max" number of the same name: armor to maxArmor, for example. Only
// the four damage stats have no such number: they keep their base. Temporary changes use the modifiers of Stat.
//
// Units are pooled. A unit loses all its effects when it is disabled. Keep units as PooledRef, which becomes null when
// the unit returns to its pool. Only lists that contact events keep up to date may use Ref.
class BaseUnit : public Component, public TapTarget {
public:
    BaseUnit();  // not inline, or each of the many subclasses would compile these three again
    BaseUnit(const BaseUnit&);
    ~BaseUnit() override;
    int id = 0;
    std::string myIcon, myAvatar;  // pictures for the UI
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
    Stat critChance, critDamage;  // both in percent; critDamage is the extra damage
    float meleeDistance = 0.3f;   // two units in melee stand apart by the sum of their distances
    std::vector<UnitType> myType;
    UnitSize mySize = UnitSize::TINY;
    Ref<UnitAnimation> myAnim;  // on this object or a child, set in OnCreate; may be null
    Vec3 effectPoint{0, 0.3f, -0.01f}, effectHeadPoint{0, 0.6f, -0.01f};  // body and head, relative to the feet
    DamageType damageType = DamageType::PHYSICS, rangedDamageType = DamageType::PHYSICS;
    FIELDS(Component, id, myIcon, myAvatar, meleeDistance, myType, mySize, myAnim, effectPoint, effectHeadPoint,
           damageType, rangedDamageType)
    OPERATIONS(Component, Attack)

    PooledRef<BaseUnit> target;
    Ref<DetectionRange> myRange;               // set in OnCreate, the first one among the children; may be null
    std::vector<Ref<StatusEffect>> myEffects;  // in order of application
    bool isReadyToAttack = false;              // the attack interval is over
    // canAttack is false for tower previews, enemies that wait for their blocker, and heroes that follow an order.
    bool canAttack = false, isSilenced = false, isDead = false;
    bool isImmortal = false;                                 // takes no damage
    float attackAnimationSpeed = 1, moveAnimationSpeed = 1;  // basic speeds, see SetAttackAnimationSpeed

    // ---- Life cycle
    virtual void SetData(const BaseUnitData* data);  // the stats of this table row, without upgrades
    void SetStats(const UnitStats& stats);           // sets the "max" numbers and the damage
    virtual void Init();                             // starts a new life
    bool IsDeadOrDying() const { return health <= 0 || isDead; }
    virtual std::string MyName() const { return myName; }
    virtual void SetMyName(const std::string& name) { myName = name; }
    virtual std::string GetDescriptionKey() const { return std::to_string(id); }
    std::string GetDescription() const;
    bool IsType(UnitType type) const { return std::find(myType.begin(), myType.end(), type) != myType.end(); }

    // ---- Attacks and damage
    CombatEvent onAttack, onGetAttacked, onDealDamage, onTakeDamage, onGetKilled, onKill, onCrit;
    void LaunchAttack(const Hit& hit);
    void ReceiveAttack(Hit hit);
    void ReceiveDamage(Hit hit);
    void RaiseGetKilled(const Hit& hit);
    virtual void Attack();            // attacks `target`
    void DelayAttack(float seconds);  // no attack or skill until then
    void DelayAttack();               // no attack or skill until EndAttackCooldown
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
    virtual void Heal(float amount);  // up to maxHealth; does nothing for dead units
    // Called on the attacker: lets it change the damage before the victim's armor reduces it.
    virtual float DamageBeforeArmor(const Hit& hit) { return hit.damage; }

    static constexpr float kKnockOutDamage = 1e13f;  // for DamageType::KO, which no unit survives
    float RollDamage() const;                        // never negative, which would heal the victim
    float RollRangedDamage() const;
    float DamageAfterArmor(float damage, DamageType type) const;  // ignores ChangeDamageTaken
    float DamageTaken(float damage, DamageType type) const;       // applies only ChangeDamageTaken, not the armor
    // Makes the unit take more (0.25) or less (-0.3) damage, until the same source sets 0. Init does not reset it.
    void ChangeDamageTaken(const void* source, float change, DamageChangeType type) {
        m_damageTakenChanges[size_t(type)].Add(source, change);
    }
    std::array<Stat*, 4> DamageStats() { return {&minDamage, &maxDamage, &minRangedDamage, &maxRangedDamage}; }

    // ---- Stuns and immortality
    bool IsStunned() const { return m_isStunned; }
    // Called by stun effects. To stun a unit for a while, use Afflict::Stun.
    virtual void Stun(float /*time*/) { m_isStunned = true; }
    virtual void RemoveStun() { m_isStunned = false; }
    void SetImmortal(bool isOn);
    void SetImmortalFor(float seconds);  // the latest call counts
    void EndLife();                      // for summoned units; ends immortality, too

    // ---- Status effects
    Event<StatusEffect*> onNewEffectAdded;  // a handler refuses the effect by clearing isAccepted
    Event<BaseUnit*, StatusEffect*> onEffectRemoved;
    void RaiseNewEffectAdded(StatusEffect& effect);
    void AddDebuffImmunity() { onNewEffectAdded.Add<&BaseUnit::HandleOnNewEffectAdded>(this); }
    void RemoveDebuffImmunity() { onNewEffectAdded.Remove<&BaseUnit::HandleOnNewEffectAdded>(this); }
    void HandleOnNewEffectAdded(StatusEffect* effect);
    void RemoveAllEffects();
    void RemoveAllEffects(int effectId);
    void RemoveEffect(int effectId);               // only the first one
    void RemoveDebuffs();                          // all effects that are not buffs
    StatusEffect* FindEffect(int effectId) const;  // the first one, or null
    bool HasEffect(int effectId) const { return FindEffect(effectId); }
    std::vector<StatusEffect*> GetEffects(int effectId) const;
    template<class T>
    std::vector<T*> GetEffects() const {
        std::vector<T*> found;
        for (StatusEffect* effect : myEffects)
            if (T* match = effect->As<T>()) found.push_back(match);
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

    // ---- Targets and detection
    virtual bool CanBeTargeted() const { return true; }
    virtual bool CanBeRaised() const { return true; }     // from the dead, by an enemy
    virtual bool CanTakeDamage() const { return false; }  // false for towers: reflected damage cannot hurt them
    virtual bool IsTarget(const BaseUnit* unit) const { return target.Get() == unit; }
    virtual bool IsFacingRight() const { return myAnim && myAnim->IsFacingRight(); }
    virtual void OnUnitEnteredRange(BaseUnit* /*enemy*/) {}  // called by myRange
    virtual void OnUnitLeftRange(BaseUnit* /*enemy*/) {}     // also when the enemy dies
    // For attacks on several enemies. Counts the living enemies in range in the order in which they were detected,
    // starting with `target` as number 0. Returns `target` if there are not enough.
    BaseUnit* FindDetectedEnemy(int index);
    virtual void SetLayer(int layer) { GetNode().SetLayer(layer); }
    virtual void SetDetectable(bool isDetectable);  // while false, detection ranges and area attacks miss the unit
    bool IsDetectable() const;
    virtual void HideFor(float seconds);  // not detectable for this time
    virtual void CancelCombat() {}        // enemies walk on; heroes and soldiers return to their rally point
    virtual void SelectUnit();            // shows the unit's details
    void HandleTap() override { SelectUnit(); }
    bool CanBeTapped() const override { return !isDead; }
    bool IsShownBy(const Drawable& picture) const override { return dynamic_cast<const UnitAnimation*>(&picture); }

    // ---- Position and appearance
    Vec3 Position() const { return GetNode().Position(); }
    Vec3 EffectPoint() const { return Position() + effectPoint; }
    Vec3 EffectHeadPoint() const { return Position() + effectHeadPoint; }
    // The offset from Position() at which the unit is drawn in a crowd.
    Vec2 DrawOffset() const { return myAnim ? myAnim->drawOffset : Vec2(); }
    Vec3 DrawnPosition() const { return Position() + DrawOffset(); }  // these two are for effects that are only visual
    Vec3 DrawnEffectPoint() const { return EffectPoint() + DrawOffset(); }
    virtual Vec3 GetFuturePosition(float /*seconds*/) const { return Position(); }
    virtual Vec3 FutureEffectPoint(float seconds) const { return GetFuturePosition(seconds) + effectPoint; }
    float HeightRatio() const { return effectHeadPoint.y / 0.6f; }  // relative to a soldier
    virtual void SetFacingRight(bool isRight);
    void SetAttackAnimationSpeed(float ratio);
    void SetMoveAnimationSpeed(float ratio);
    virtual void UpdateAttackAnimationSpeed() {}  // called when the attack interval has changed
    virtual Material GetDefaultMaterial() const { return Material::PLAIN; }

    // ---- Speed changes, until the same source sets the factor to 1
    void ChangeMoveSpeed(const void* source, float factor);
    void ChangeAttackInterval(const void* source, float factor, float amount = 0);  // amount: seconds to add
    void SpeedUpAttacks(const void* source, float factor);                          // also plays attack clips faster

protected:
    void OnCreate() override;  // overrides of these two must call the base class
    void OnDisable() override;
    virtual void ShowHealthBar() {}
    virtual void EscapeDeath() {}  // called after a deadly hit; may clear isDead to survive

private:
    // Calls `act` for each effect on the unit. `act` may end effects; effects that it adds are skipped.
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
    std::array<Stat, 5> m_damageTakenChanges;  // indexed by DamageChangeType
};
