#include "base_unit.h"

#include "base/chance.h"
#include "base/layer_constants.h"
#include "battle/battle_news.h"
#include "design/units/base_unit_data.h"
#include "range.h"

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
    myRange = GetNode().GetInChildren<Range>();
    if (!myRange) return;
    myRange->enemyInRange.Add<&BaseUnit::OnDetectEnemyInRange>(this);
    myRange->enemyOutRange.Add<&BaseUnit::OnEnemyGetOutRange>(this);
}

void BaseUnit::OnDisable() { RemoveAllEffect(); }

void BaseUnit::SetData(const BaseUnitData* data) {
    if (!data) return;
    id = data->id;
    SetStats(*data);
    attackRange = maxAttackRange;
    SetMyName(data->myName);
    damageType = data->damageType;
    damageRangeType = data->rangedDamageType;
}

void BaseUnit::SetStats(const UnitStats& stats) {
    maxHealth = stats.health;
    maxMoveSpeed = stats.moveSpeed;
    maxAttackSpeed = stats.attackSpeed;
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
    moveSpeed.Begin(maxMoveSpeed);
    attackSpeed.Begin(maxAttackSpeed);
    armor.Begin(maxArmor);
    resistance.Begin(maxResistance);
    for (Stat* damage : DamageRanges()) damage->Begin(damage->Base());
    attackRange.Begin(maxAttackRange);
    critChance.Begin(float(maxCritChance));
    critDamage.Begin(maxCritDamage);
    regenRate.Begin(maxRegenRate);
    lifeSteal.Begin(maxLifeSteal);
    canAttack = true;
    SetIsStun(false);
    isSilent = isDead = isImmortal = false;
}

std::string BaseUnit::GetUnitTag() const { return Ui::Get().texts.Get(GetUnitTagKey()); }

void BaseUnit::SetIsStun(bool isStun) {
    m_isStun = isStun;
    if (isStun) OnStunned();
    else OnStunExpired();
}

void BaseUnit::SetImmortal(bool isOn) {
    isImmortal = isOn;
    if (!isOn) CancelInvoke<&BaseUnit::ExpireImmortal>();
}

void BaseUnit::SetImmortalFor(float seconds) {
    isImmortal = true;
    Invoke<&BaseUnit::ExpireImmortal>(std::max(seconds, 0.001f));
}

// The guards are asked, then each effect on the unit: whom they refuse takes nobody's place.
void BaseUnit::EventNewEffectAdded(Status& effect) {
    onNewEffectAdded.Raise(&effect);
    ForEachEffect([&](Status& old) { old.HandleOnNewEffectAdded(effect); });
}

void BaseUnit::HandleOnNewEffectAdded(Status* effect) {
    if (!effect->IsEffectBuff()) effect->isAcceptable = false;
}

void BaseUnit::RemoveAllEffect() {
    ForEachEffect([](Status& effect) { effect.OnGetRemove(); });
}
void BaseUnit::RemoveAllEffect(int effectId) {
    ForEachEffect([=](Status& effect) {
        if (effect.id == effectId) effect.OnGetRemove();
    });
}
void BaseUnit::RemoveEffect(int effectId) {
    if (Status* effect = FindEffect(effectId)) effect->OnGetRemove();
}
void BaseUnit::RemoveEffect(EFFECT_TYPE type) {
    ForEachEffect([=](Status& effect) {
        if (effect.myType == type) effect.OnGetRemove();
    });
}
void BaseUnit::RemoveAllEffectDebuff() {
    ForEachEffect([](Status& effect) {
        if (!effect.IsEffectBuff()) effect.OnGetRemove();
    });
}

Status* BaseUnit::FindEffect(int effectId) const {
    for (Status* effect : myEffects)
        if (effect->id == effectId) return effect;
    return nullptr;
}

std::vector<Status*> BaseUnit::GetEffects(int effectId) const {
    std::vector<Status*> found;
    for (Status* effect : myEffects)
        if (effect->id == effectId) found.push_back(effect);
    return found;
}

BaseUnit* BaseUnit::FindDetectedEnemy(int index) {
    bool isMet = false;
    for (BaseUnit* unit : myRange->list) {
        isMet = isMet || (unit && unit == target);
        if (isMet && unit && !unit->isDead && index-- == 0) return unit;
    }
    return target;
}

void BaseUnit::HoldAttack(float seconds) {
    readyToAttack = false;
    Invoke<&BaseUnit::ReadyToAttack>(seconds);
}

void BaseUnit::HoldAttack() {
    readyToAttack = false;
    CancelInvoke<&BaseUnit::ReadyToAttack>();
}

void BaseUnit::SetInSight(bool isSeen) {
    if (isSeen) return SetLayer(m_layerPrevious);
    if (GetNode().Layer() != LayerConstants::DEFAULT) m_layerPrevious = GetNode().Layer();
    SetLayer(LayerConstants::DEFAULT);
}

void BaseUnit::HideFor(float seconds) {
    SetInSight(false);
    Invoke<&BaseUnit::BeSeen>(seconds);
}

void BaseUnit::SelectUnit() {
    if (isDead) return;
    BattleNews::SelectUnit.Raise(this);
    BattleNews::UnitWatched.Raise();
}

void BaseUnit::SetFlip(bool isFlip) {
    if (myAnim) myAnim->FaceRight(isFlip);
}

void BaseUnit::SetAttackAnimationSpeed(float ratio) {
    if (myAnim) myAnim->attackSpeed = attackAnimationSpeed * (ratio == 0 ? 1 : ratio);
}

void BaseUnit::SetMoveAnimationSpeed(float ratio) {
    if (myAnim) myAnim->moveSpeed = moveAnimationSpeed * (ratio == 0 ? 1 : ratio);
}

void BaseUnit::ChangePace(const void* who, float faster) {
    moveSpeed.Multiply(who, faster);
    SetMoveAnimationSpeed(moveSpeed.Base() > 0 ? moveSpeed / moveSpeed.Base() : 1);
}

void BaseUnit::ChangeAttackSpeed(const void* who, float interval, float amount) {
    attackSpeed.Change(who, interval, amount);
    UpdateAttackAnimationSpeed();
}

void BaseUnit::ChangeAttackPace(const void* who, float faster) {
    attackSpeed.Multiply(who, 1 / faster);
    SetAttackAnimationSpeed(attackSpeed > 0 ? std::max(attackSpeed.Base() / attackSpeed, 1.f) : 1);
    UpdateAttackAnimationSpeed();
}
