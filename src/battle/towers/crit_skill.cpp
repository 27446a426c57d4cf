#include "crit_skill.h"

#include "base/sound/sound_manager.h"
#include "battle/towers/soldiers/dragoon_soldier.h"
#include "design/table.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(CritSkillData)
REGISTER_COMPONENT(CritSkill)

void CritSkillData::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    attacksPerCrit[level] = row.ReadRequired<float>("no");
    healthFraction[level] = row.ReadRequired<float>("dame_bonus_base_on_enemy_hp") / 100;
    damageTypes[level] = DamageType(row.ReadRequired<int>("damage_type"));
}

void CritSkill::OnCreate() { m_soldier = Get<DragoonSoldier>(); }

int CritSkill::AttacksBeforeCrit() const {
    const auto unlocked = m_soldier->FindSkill<CritSkillData>();
    return unlocked ? std::max(int(unlocked.skill->attacksPerCrit[unlocked.level]) - 1, 1) : 0;
}

bool CritSkill::IsReady() const {
    const int attacksNeeded = AttacksBeforeCrit();
    return attacksNeeded > 0 && m_attackCount >= attacksNeeded;
}

void CritSkill::PlaySkill() {
    BaseUnit* victim = m_soldier->target ? m_soldier->target.Get() : m_soldier->rangedTarget.Get();
    if (!victim || victim->isDead) return;
    m_target = victim;
    m_attackCount = 0;
    constexpr float kCastTime = 0.84f;
    m_soldier->DelayAttack(kCastTime);
    m_soldier->Face(victim->Position());
    m_soldier->SetAnimation("skill1");
    SoundManager::PlaySound(castSkillSound);
}

void CritSkill::DealCritDamage() {
    BaseUnit* victim = m_target;
    m_target = nullptr;
    const auto unlocked = m_soldier->FindSkill<CritSkillData>();
    if (!unlocked) return;
    if (!victim || victim->isDead) {
        m_attackCount = AttacksBeforeCrit();
        return;
    }
    float damage = m_soldier->RollDamage();
    if (!victim->IsType(UnitType::BOSS)) damage += victim->maxHealth * unlocked.skill->healthFraction[unlocked.level];
    m_soldier->LaunchAttack(
        {std::max(damage, 0.f), unlocked.skill->damageTypes[unlocked.level], AttackType::RANGED, m_soldier, victim});
    m_soldier->ApplyUpgradeEffects(victim);
    Effect::Show(EffectId::DRAGOON_SOLDIER_SKILL1_EFFECT, victim->EffectPoint())
        .SetFacingRight(m_soldier->IsFacingRight());
    if (victim->isDead) m_attackCount = AttacksBeforeCrit();
}
