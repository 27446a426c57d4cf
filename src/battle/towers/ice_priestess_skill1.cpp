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
    m_accumulationDamage = 0;
    SetPower(0);
}

const IcePriestessSkill1Data* IcePriestessSkill1::Learnt() const {
    return m_tower ? m_tower->mySkills[1].Learnt<IcePriestessSkill1Data>() : nullptr;
}

size_t IcePriestessSkill1::Level() const { return size_t(m_tower->mySkills[1].level); }

void IcePriestessSkill1::OnUpgrade() {
    if (!Learnt() || Level() > 0) return;
    for (BaseUnit* enemy : m_tower->myRange->list) InRange(enemy);
}

void IcePriestessSkill1::InRange(BaseUnit* enemy) {
    const auto* skill = Learnt();
    if (!skill || !enemy || m_tower->IsStun()) return;
    const float full = skill->explosionDamage[Level()];
    m_accumulationDamage += skill->pointIncrement[Level()];
    if (m_accumulationDamage >= full) {
        Burst();
        m_accumulationDamage = 0;
    }
    SetPower(full > 0 ? m_accumulationDamage / full : 0);
}

void IcePriestessSkill1::SetPower(float part) {
    m_power = part;
    if (m_tower->myAnim) m_tower->myAnim->HoldOver("charge", part);
}

void IcePriestessSkill1::Burst() {
    constexpr float kLasts = 0.1f;
    const Vec3 place = m_tower->Position();
    const float range = m_tower->attackRange;
    SoundManager::PlaySound(Learnt()->explosionAudioClip);
    if (auto* circle = BulletSpawner::GetBullet<CircleColliderBullet>(BulletId::CIRCLE_COLLIDER, place))
        circle->Init(range, kLasts, place, Bind<&IcePriestessSkill1::DealDamage>(this), {}, LayerConstants::ENEMY_ONLY);
    Effect::Show(EffectId::ICE_PRIESTESS_SKILL1_EXPLOSION, place, range);
    Effect::Show(EffectId::ICE_PRIESTESS_SKILL1_EFFECT, place, range);
}

void IcePriestessSkill1::DealDamage(BaseUnit* unit) {
    const auto* skill = Learnt();
    if (!skill || !unit || unit->isDead) return;
    unit->EventGetAttacked(
        {skill->explosionDamage[Level()], skill->damageType[Level()], AttackType::AOE, m_tower->myMage});
    Afflict::Freeze(*unit, skill->freezeTime[Level()]);
}
