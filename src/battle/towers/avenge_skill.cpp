#include "avenge_skill.h"

#include "base/sound/sound_manager.h"
#include "battle/statuses/extend_life_time_effect.h"
#include "battle/towers/soldiers/dragoon_soldier.h"
#include "battle/units/health_bar_module.h"
#include "design/table.h"

REGISTER_COMPONENT(AvengeSkillData)
REGISTER_COMPONENT(TavishSoulSkillData)
REGISTER_COMPONENT(AvengeSkill)
REGISTER_COMPONENT(TavishSoulSkill)

void AvengeSkillData::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    lifeTime[level] = row.Need<float>("life_time");
    atkSpeedBonusPercent[level] = row.Need<float>("atk_speed_bonus_percent") / 100;
}

PerLevel<float> AvengeSkillData::Faster() const {
    PerLevel<float> more = atkSpeedBonusPercent;
    for (float& part : more) part /= 1 - part;
    return more;
}

void AvengeSkill::OnCreate() {
    m_myUnit = Get<DragoonSoldier>();
    if (const UnitAnimation* anim = Get<UnitAnimation>()) m_figure = anim->figure;
}

void AvengeSkill::Init() {
    m_state = State::LIVING;
    m_isUsed = false;
    if (UnitAnimation* anim = m_myUnit->myAnim; anim && anim->figure != m_figure) anim->SetFigure(m_figure);
}

bool AvengeSkill::CanAvenge() const { return !m_isUsed && m_myUnit->Knows<AvengeSkillData>(); }

void AvengeSkill::PlaySkill() {
    SoundManager::PlaySound(castSkillSound);
    m_myUnit->isDead = false;  // first: whatever leaves him would treat him as fallen
    m_myUnit->RemoveAllEffectDebuff();
    m_myUnit->health = m_myUnit->maxHealth;
    if (HealthBarModule* bar = m_myUnit->healthBarModule) bar->Hide();
    m_myUnit->HoldAttack();
    m_myUnit->SetAnimation("skill0");
    m_state = State::RISING;
    m_isUsed = true;
    m_soulTime = GetLifeTime() + UseBonusLifeTime();
    Invoke<&AvengeSkill::ChangeAnimator>(SkillAnimationTime());
}

float AvengeSkill::GetLifeTime() const {
    const auto known = m_myUnit->Knows<AvengeSkillData>();
    return known ? known.skill->lifeTime[known.level] : 0;
}

float AvengeSkill::UseBonusLifeTime() {
    float extra = 0;
    for (ExtendLifeTimeEffect* effect : m_myUnit->GetEffects<ExtendLifeTimeEffect>()) extra += effect->Use();
    return extra;
}

void AvengeSkill::ChangeAnimator() {
    m_state = State::SOUL;
    m_myUnit->readyToAttack = true;
    if (UnitAnimation* anim = m_myUnit->myAnim) {
        if (anim->figure != soulFigure) anim->SetFigure(soulFigure);
        anim->Play(m_myUnit->IsMoving() ? "move" : "idle");
    }
    if (const auto known = m_myUnit->Knows<AvengeSkillData>())
        m_myUnit->ChangeAttackSpeed(this, 1 - known.skill->atkSpeedBonusPercent[known.level]);
    Invoke<&AvengeSkill::Die>(m_soulTime);
}

void AvengeSkill::Die() {
    m_state = State::LIVING;
    m_myUnit->ChangeAttackSpeed(this, 1);
    m_myUnit->Death();
}
