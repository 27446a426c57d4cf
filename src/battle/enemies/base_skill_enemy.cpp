#include "base_skill_enemy.h"

#include "base_ranged_enemy.h"
#include "battle/statuses/effect_spawner.h"
#include "battle/statuses/poison_effect.h"
#include "battle/statuses/stun_effect.h"
#include "design/base_data.h"
#include "design/maps/map_effect_data.h"
#include "ids/effect_id.h"

void BaseSkillEnemy::DescribeFields(Engine::FieldList& describe) {
    Component::DescribeFields(describe);
    describe.Add("cooldown", data.cooldown);
    describe.Add("value", data.value);
    describe.Add("ratio", data.ratio);
    describe.Add("time", data.time);
    describe.Add("range", data.range);
    describe.Add("region", data.region);
    describe.Add("damageType", data.damageType);
}

void BaseSkillEnemy::SetData(const SkillData& numbers) {
    data = numbers;
    SetReady(true);
}

void BaseSkillEnemy::StartCooldown(float cooldown) {
    isReady = false;
    Invoke<&BaseSkillEnemy::Ready>(cooldown);
}

void BaseSkillEnemy::SetReady(bool ready) {
    isReady = ready;
    CancelInvoke<&BaseSkillEnemy::Ready>();
}

BaseUnit* BaseSkillEnemy::Opponent() const {
    if (BaseUnit* blocker = enemy->target) return blocker;
    const auto* shooter = enemy->As<BaseRangedEnemy>();
    return shooter ? shooter->rangeTarget.Get() : nullptr;
}

void BaseSkillEnemy::StunFor(BaseUnit* unit, float time) {
    auto* stun = EffectSpawner::GetEffect<StunEffect>(EffectId::STUN);
    stun->SetData(time, unit);
    stun->Init();
}

void BaseSkillEnemy::Poison(BaseUnit* unit, float time, float damagePerSecond) {
    const auto row = BaseData::Instance().GetLocalData<PoisonAffectStatData>(LocalDataType::POISON_AFFECT_STAT_DATA, 0);
    auto* poison = EffectSpawner::GetEffect<PoisonEffect>(EffectId::POISON);
    poison->SetPoisonData(time, unit, damagePerSecond, enemy, row ? row->ReduceMoveSpeedPercent : 0,
                          row ? row->ReduceAttackSpeedPercent : 0);
    poison->Init();
}

void BaseSkillEnemy::Ignite(BaseUnit* unit, float time, float damagePerSecond) {
    auto* fire = EffectSpawner::GetEffect<PoisonEffect>(EffectId::EFFECT_IGNITE_YELLOW);
    fire->SetPoisonData(time, unit, damagePerSecond, enemy);
    fire->Init();
}
