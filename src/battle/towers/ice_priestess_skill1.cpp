#include "ice_priestess_skill1.h"

#include "base/layer_constants.h"
#include "base/sound/sound_manager.h"
#include "battle/missiles/areas/circle_collider_bullet.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/afflict.h"
#include "ice_priestess_data.h"
#include "ice_priestess_mage_tower.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "mage.h"

REGISTER_COMPONENT(IcePriestessSkill1)

void IcePriestessSkill1::Init(IcePriestessMageTower& tower) {
    m_tower = &tower;
    m_charge = 0;
    SetChargeFraction(0);
}

const IcePriestessSkill1Data* IcePriestessSkill1::FindSkillData() const {
    return m_tower ? m_tower->mySkills[1].FindUnlocked<IcePriestessSkill1Data>() : nullptr;
}

size_t IcePriestessSkill1::Level() const { return size_t(m_tower->mySkills[1].level); }

void IcePriestessSkill1::OnUpgrade() {
    if (!FindSkillData() || Level() > 0) return;
    for (BaseUnit* enemy : m_tower->myRange->units) AddCharge(enemy);
}

void IcePriestessSkill1::AddCharge(BaseUnit* enemy) {
    const auto* skill = FindSkillData();
    if (!skill || !enemy || m_tower->IsStunned()) return;
    const float fullCharge = skill->explosionDamage[Level()];
    m_charge += skill->chargePerEnemy[Level()];
    if (m_charge >= fullCharge) {
        Explode();
        m_charge = 0;
    }
    SetChargeFraction(fullCharge > 0 ? m_charge / fullCharge : 0);
}

void IcePriestessSkill1::SetChargeFraction(float part) {
    m_chargeFraction = part;
    if (m_tower->myAnim) m_tower->myAnim->HoldOverlay("charge", part);
}

void IcePriestessSkill1::Explode() {
    constexpr float kDuration = 0.1f;
    const Vec3 place = m_tower->Position();
    const float range = m_tower->attackRange;
    const IcePriestessSkill1Data& skill = *FindSkillData();
    SoundManager::PlaySound(skill.explosionSound);
    if (auto* circle = BulletSpawner::GetBullet<CircleColliderBullet>(BulletId::CIRCLE_COLLIDER, place))
        circle->Init(range, kDuration, place, Bind<&IcePriestessSkill1::DealDamage>(this), {},
                     LayerConstants::ENEMY_ONLY);
    Effect::Show(skill.explosionEffect, place, range);
    Effect::Show(EffectId::ICE_PRIESTESS_SKILL1_EFFECT, place, range);
}

void IcePriestessSkill1::DealDamage(BaseUnit* unit) {
    const auto* skill = FindSkillData();
    if (!skill || !unit || unit->isDead) return;
    unit->ReceiveAttack(
        {skill->explosionDamage[Level()], skill->damageType[Level()], AttackType::AOE, m_tower->myMage});
    Afflict::Freeze(*unit, skill->freezeTime[Level()]);
}
