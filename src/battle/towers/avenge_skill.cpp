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
    lifeTime[level] = row.ReadRequired<float>("life_time");
    attackIntervalReduction[level] = row.ReadRequired<float>("atk_speed_bonus_percent") / 100;
}

PerLevel<float> AvengeSkillData::AttackSpeedIncrease() const {
    PerLevel<float> increase = attackIntervalReduction;
    for (float& value : increase) value /= 1 - value;
    return increase;
}

void AvengeSkill::OnCreate() {
    m_soldier = Get<DragoonSoldier>();
    if (const UnitAnimation* anim = Get<UnitAnimation>()) m_livingFigure = anim->figure;
}

void AvengeSkill::Init() {
    m_state = State::LIVING;
    m_isUsed = false;
    if (UnitAnimation* anim = m_soldier->myAnim; anim && anim->figure != m_livingFigure)
        anim->SetFigure(m_livingFigure);
}

bool AvengeSkill::CanAvenge() const { return !m_isUsed && m_soldier->FindSkill<AvengeSkillData>(); }

void AvengeSkill::PlaySkill() {
    SoundManager::PlaySound(castSkillSound);
    m_soldier->isDead = false;  // before RemoveDebuffs, since debuffs end differently on a dead unit
    m_soldier->RemoveDebuffs();
    m_soldier->health = m_soldier->maxHealth;
    if (HealthBarModule* bar = m_soldier->healthBarModule) bar->Hide();
    m_soldier->DelayAttack();
    m_soldier->SetAnimation("skill0");
    m_state = State::RISING;
    m_isUsed = true;
    m_soulTime = GetLifeTime() + UseBonusLifeTime();
    Invoke<&AvengeSkill::BecomeSoul>(SkillAnimationTime());
}

float AvengeSkill::GetLifeTime() const {
    const auto unlocked = m_soldier->FindSkill<AvengeSkillData>();
    return unlocked ? unlocked.skill->lifeTime[unlocked.level] : 0;
}

float AvengeSkill::UseBonusLifeTime() {
    float extra = 0;
    for (ExtendLifeTimeEffect* effect : m_soldier->GetEffects<ExtendLifeTimeEffect>())
        extra += effect->ClaimExtraTime();
    return extra;
}

void AvengeSkill::BecomeSoul() {
    m_state = State::SOUL;
    m_soldier->isReadyToAttack = true;
    if (UnitAnimation* anim = m_soldier->myAnim) {
        if (anim->figure != soulFigure) anim->SetFigure(soulFigure);
        anim->Play(m_soldier->IsMoving() ? "move" : "idle");
    }
    if (const auto unlocked = m_soldier->FindSkill<AvengeSkillData>())
        m_soldier->ChangeAttackInterval(this, 1 - unlocked.skill->attackIntervalReduction[unlocked.level]);
    Invoke<&AvengeSkill::Die>(m_soulTime);
}

void AvengeSkill::Die() {
    m_state = State::LIVING;
    m_soldier->ChangeAttackInterval(this, 1);
    m_soldier->KillSoul();
}
