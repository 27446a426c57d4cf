#include "ice_priestess_skill0.h"

#include "base/layer_constants.h"
#include "base/sound/sound_manager.h"
#include "battle/effects/effect_spawner.h"
#include "battle/statuses/affect_stat_effect.h"
#include "battle/statuses/afflict.h"
#include "battle/statuses/cold_tint_effect.h"
#include "ice_priestess_data.h"
#include "ice_priestess_mage_tower.h"
#include "ids/effect_id.h"
#include "mage.h"

REGISTER_COMPONENT(IcePriestessSkill0)

constexpr float kPulseDuration = 1;

void IcePriestessSkill0::Init(IcePriestessMageTower& tower) {
    constexpr float kFirstPulseDelay = 0.5f;
    Reset();
    m_tower = &tower;
    InvokeRepeating<&IcePriestessSkill0::ApplyEffect>(kFirstPulseDelay, IcePriestessSkill0Data::kPulseInterval);
}

void IcePriestessSkill0::Reset() {
    CancelInvoke();
    range->GetNode().SetActive(false);
    if (Effect* aura = m_aura) aura->EndNow();
    m_aura = nullptr;
    if (m_tower && m_tower->myMage) m_tower->myMage->onHitTarget = {};
}

const IcePriestessSkill0Data* IcePriestessSkill0::FindSkillData() const {
    return m_tower ? m_tower->mySkills[0].FindUnlocked<IcePriestessSkill0Data>() : nullptr;
}

size_t IcePriestessSkill0::Level() const { return size_t(m_tower->mySkills[0].level); }

void IcePriestessSkill0::OnUpgrade() {
    const auto* skill = FindSkillData();
    if (!skill || Level() > 0) return;
    SoundManager::PlaySound(skill->castSound);
    UnitAnimation* priestess = m_tower->myMage->myAnim;
    if (priestess && !priestess->IsTag("attack")) priestess->SetTrigger("skill0");
    m_tower->myMage->onHitTarget = Bind<&IcePriestessSkill0::DecreaseMovementSpeed>(this);
    range->GetNode().SetActive(true);
    m_aura = &Effect::Show(towerAura, m_tower->Position(), range->Radius());
}

void IcePriestessSkill0::SetRange(float attackRange) {
    range->SetRadius(attackRange);
    if (Effect* aura = m_aura) aura->size = attackRange;
}

void IcePriestessSkill0::ApplyEffect() {
    if (!FindSkillData()) return;
    for (BaseUnit* unit : range->units) {
        if (!unit || unit->isDead) continue;
        // Hidden units are on neither layer.
        if (unit->GetNode().Layer() == LayerConstants::ENEMY) DecreaseDefense(*unit);
        if (unit->GetNode().Layer() != LayerConstants::ALLY) continue;
        HealUnit(*unit);
        IncreaseAttackSpeed(*unit);
    }
}

void IcePriestessSkill0::DecreaseDefense(BaseUnit& unit) {
    const float amount = FindSkillData()->armorReduction[Level()];
    AffectStatEffect::ChangeStat(unit, EFFECT_TYPE::ARMOR, StatType::ARMOR, {.amount = -amount}, kPulseDuration);
    AffectStatEffect::ChangeStat(unit, EFFECT_TYPE::RESISTANCE, StatType::RESISTANCE, {.amount = -amount},
                                 kPulseDuration);
}

void IcePriestessSkill0::HealUnit(BaseUnit& unit) {
    unit.Heal(FindSkillData()->healthRegen[Level()]);
    Effect::Show(EffectId::ICE_PRIESTESS_AURA, unit.Position(), unit.HeightRatio()).Follow(unit.GetNode());
}

void IcePriestessSkill0::IncreaseAttackSpeed(BaseUnit& unit) {
    AffectStatEffect::ChangeStat(unit, EFFECT_TYPE::ATTACK_SPEED, StatType::ATTACK_SPEED,
                                 {.fraction = FindSkillData()->attackSpeedIncrease[Level()]}, kPulseDuration);
}

void IcePriestessSkill0::DecreaseMovementSpeed(BaseUnit* unit) {
    const auto* skill = FindSkillData();
    if (!skill || !unit || unit->isDead) return;
    const float seconds = skill->slowTime[Level()];
    Afflict::Slow(*unit, skill->slowFraction[Level()] * 100, seconds);
    auto* cold = EffectSpawner::GetEffect<ColdTintEffect>(EffectId::ICE_SLOW_EFFECT);
    cold->SetData(unit, seconds);
    cold->Init();
}
