#include "base_unit.h"

#include "base/layer_constants.h"
#include "base/random.h"
#include "battle/battle_events.h"
#include "design/units/base_unit_data.h"
#include "detection_range.h"

REGISTER_COMPONENT(BaseUnit)

BaseUnit::BaseUnit() = default;
BaseUnit::BaseUnit(const BaseUnit&) = default;
BaseUnit::~BaseUnit() = default;

void BaseUnit::OnCreate() {
    onAttack.Add<&BaseUnit::HandleOnAttack>(this);
    onGetAttacked.Add<&BaseUnit::HandleOnGetAttacked>(this);
    onDealDamage.Add<&BaseUnit::HandleOnDealDamage>(this);
    onTakeDamage.Add<&BaseUnit::HandleOnTakeDamage>(this);
    onGetKilled.Add<&BaseUnit::HandleOnGetKilled>(this);
    onKill.Add<&BaseUnit::HandleOnKill>(this);
    onCrit.Add<&BaseUnit::HandleOnCrit>(this);
    if (!myAnim) myAnim = GetNode().GetInChildren<UnitAnimation>();
    myRange = GetNode().GetInChildren<DetectionRange>();
    if (!myRange) return;
    myRange->unitEntered.Add<&BaseUnit::OnUnitEnteredRange>(this);
    myRange->unitLeft.Add<&BaseUnit::OnUnitLeftRange>(this);
}

void BaseUnit::OnDisable() { RemoveAllEffects(); }

void BaseUnit::SetData(const BaseUnitData* data) {
    if (!data) return;
    id = data->id;
    SetStats(*data);
    attackRange = maxAttackRange;
    SetMyName(data->displayName);
    damageType = data->damageType;
    rangedDamageType = data->rangedDamageType;
}

void BaseUnit::SetStats(const UnitStats& stats) {
    maxHealth = stats.health;
    maxMoveSpeed = stats.moveSpeed;
    maxAttackInterval = stats.attackInterval;
    maxArmor = stats.armor;
    maxResistance = stats.resistance;
    maxDamage = stats.maxDamage;
    minDamage = stats.minDamage;
    maxRangedDamage = stats.maxRangedDamage;
    minRangedDamage = stats.minRangedDamage;
    maxCritChance = int(stats.critChance);
    maxCritDamage = stats.critDamage;
    maxAttackRange = stats.attackRange;
    maxRegenRate = stats.hpRegen;
}

void BaseUnit::Init() {
    health = maxHealth;
    moveSpeed.Reset(maxMoveSpeed);
    attackInterval.Reset(maxAttackInterval);
    armor.Reset(maxArmor);
    resistance.Reset(maxResistance);
    for (Stat* damage : DamageStats()) damage->Reset(damage->Base());
    attackRange.Reset(maxAttackRange);
    critChance.Reset(float(maxCritChance));
    critDamage.Reset(maxCritDamage);
    regenRate.Reset(maxRegenRate);
    lifeSteal.Reset(maxLifeSteal);
    canAttack = true;
    m_isStunned = isSilenced = isDead = isImmortal = false;
}

std::string BaseUnit::GetDescription() const { return Ui::Get().texts.Get(GetDescriptionKey()); }

void BaseUnit::SetImmortal(bool isOn) {
    isImmortal = isOn;
    if (!isOn) CancelInvoke<&BaseUnit::ExpireImmortal>();
}

void BaseUnit::SetImmortalFor(float seconds) {
    isImmortal = true;
    Invoke<&BaseUnit::ExpireImmortal>(std::max(seconds, 0.001f));
}

// Handlers that may refuse the effect come first, since an accepted effect can replace effects on the unit.
void BaseUnit::RaiseNewEffectAdded(StatusEffect& effect) {
    onNewEffectAdded.Raise(&effect);
    ForEachEffect([&](StatusEffect& old) { old.HandleOnNewEffectAdded(effect); });
}

void BaseUnit::HandleOnNewEffectAdded(StatusEffect* effect) {
    if (!effect->IsBuff()) effect->isAccepted = false;
}

void BaseUnit::RemoveAllEffects() {
    ForEachEffect([](StatusEffect& effect) { effect.Remove(); });
}
void BaseUnit::RemoveAllEffects(int effectId) {
    ForEachEffect([=](StatusEffect& effect) {
        if (effect.id == effectId) effect.Remove();
    });
}
void BaseUnit::RemoveEffect(int effectId) {
    if (StatusEffect* effect = FindEffect(effectId)) effect->Remove();
}
void BaseUnit::RemoveDebuffs() {
    ForEachEffect([](StatusEffect& effect) {
        if (!effect.IsBuff()) effect.Remove();
    });
}

StatusEffect* BaseUnit::FindEffect(int effectId) const {
    for (StatusEffect* effect : myEffects)
        if (effect->id == effectId) return effect;
    return nullptr;
}

std::vector<StatusEffect*> BaseUnit::GetEffects(int effectId) const {
    std::vector<StatusEffect*> found;
    for (StatusEffect* effect : myEffects)
        if (effect->id == effectId) found.push_back(effect);
    return found;
}

BaseUnit* BaseUnit::FindDetectedEnemy(int index) {
    bool hasPassedTarget = false;
    for (BaseUnit* unit : myRange->units) {
        if (unit && unit == target) hasPassedTarget = true;
        if (!hasPassedTarget || !unit || unit->isDead) continue;
        if (index == 0) return unit;
        --index;
    }
    return target;
}

void BaseUnit::DelayAttack(float seconds) {
    isReadyToAttack = false;
    Invoke<&BaseUnit::EndAttackCooldown>(seconds);
}

void BaseUnit::DelayAttack() {
    isReadyToAttack = false;
    CancelInvoke<&BaseUnit::EndAttackCooldown>();
}

void BaseUnit::SetDetectable(bool isDetectable) {
    if (isDetectable) return SetLayer(m_previousLayer);
    if (GetNode().Layer() != LayerConstants::DEFAULT) m_previousLayer = GetNode().Layer();
    SetLayer(LayerConstants::DEFAULT);
}

bool BaseUnit::IsDetectable() const { return GetNode().Layer() != LayerConstants::DEFAULT; }

void BaseUnit::HideFor(float seconds) {
    SetDetectable(false);
    Invoke<&BaseUnit::EndHiding>(seconds);
}

void BaseUnit::SelectUnit() {
    if (isDead) return;
    BattleEvents::SelectUnit.Raise(this);
    BattleEvents::UnitInspected.Raise();
}

void BaseUnit::SetFacingRight(bool isRight) {
    if (myAnim) myAnim->SetFacingRight(isRight);
}

void BaseUnit::SetAttackAnimationSpeed(float ratio) {
    if (myAnim) myAnim->attackSpeed = attackAnimationSpeed * (ratio == 0 ? 1 : ratio);
}

void BaseUnit::SetMoveAnimationSpeed(float ratio) {
    if (myAnim) myAnim->moveSpeed = moveAnimationSpeed * (ratio == 0 ? 1 : ratio);
}

void BaseUnit::ChangeMoveSpeed(const void* source, float factor) {
    moveSpeed.Multiply(source, factor);
    SetMoveAnimationSpeed(moveSpeed.Base() > 0 ? moveSpeed / moveSpeed.Base() : 1);
}

void BaseUnit::ChangeAttackInterval(const void* source, float factor, float amount) {
    attackInterval.SetModifier(source, factor, amount);
    UpdateAttackAnimationSpeed();
}

void BaseUnit::SpeedUpAttacks(const void* source, float factor) {
    attackInterval.Multiply(source, 1 / factor);
    SetAttackAnimationSpeed(attackInterval > 0 ? std::max(attackInterval.Base() / attackInterval, 1.f) : 1);
    UpdateAttackAnimationSpeed();
}
