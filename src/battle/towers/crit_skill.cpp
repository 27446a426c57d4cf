#include "crit_skill.h"

#include "base/sound/sound_manager.h"
#include "battle/towers/soldiers/dragoon_soldier.h"
#include "design/table.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(CritSkillData)
REGISTER_COMPONENT(CritSkill)

void CritSkillData::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    everyHowMany[level] = row.Need<float>("no");
    partOfFullHealth[level] = row.Need<float>("dame_bonus_base_on_enemy_hp") / 100;
    damageTypes[level] = DamageType(row.Need<int>("damage_type"));
}

void CritSkill::OnCreate() { m_myUnit = Get<DragoonSoldier>(); }

int CritSkill::AttacksBefore() const {
    const auto known = m_myUnit->Knows<CritSkillData>();
    return known ? std::max(int(known.skill->everyHowMany[known.level]) - 1, 1) : 0;
}

bool CritSkill::IsReady() const {
    const int before = AttacksBefore();
    return before > 0 && m_attackCount >= before;
}

void CritSkill::PlaySkill() {
    BaseUnit* victim = m_myUnit->target ? m_myUnit->target.Get() : m_myUnit->rangeTarget.Get();
    if (!victim || victim->isDead) return;
    m_target = victim;
    m_attackCount = 0;
    constexpr float kLasts = 0.84f;
    m_myUnit->HoldAttack(kLasts);
    m_myUnit->Face(victim->Position());
    m_myUnit->SetAnimation("skill1");
    SoundManager::PlaySound(castSkillSound);
}

void CritSkill::DealCritDamage() {
    BaseUnit* victim = m_target;
    m_target = nullptr;
    const auto known = m_myUnit->Knows<CritSkillData>();
    if (!victim || victim->isDead || !known) return;
    float damage = m_myUnit->GetDamageRandom();
    if (!victim->IsType(UnitType::BOSS)) damage += victim->maxHealth * known.skill->partOfFullHealth[known.level];
    m_myUnit->EventAttack(
        {std::max(damage, 0.f), known.skill->damageTypes[known.level], AttackType::RANGED, m_myUnit, victim});
    m_myUnit->AddUpgrades(victim);
    Effect::Show(EffectId::DRAGOON_SOLDIER_SKILL1_EFFECT, victim->EffectPoint()).FaceRight(m_myUnit->IsFacingRight());
    if (victim->isDead) m_attackCount = AttacksBefore();
}
