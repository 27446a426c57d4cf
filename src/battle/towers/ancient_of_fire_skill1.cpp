#include "ancient_of_fire_skill1.h"

#include "ancient_of_fire_data.h"
#include "ancient_of_fire_golem_tower.h"
#include "base/sound/sound_manager.h"
#include "battle/effects/effect_spawner.h"
#include "battle/missiles/areas/ancient_of_fire_meteor.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/lava_effect.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(AncientOfFireSkill1)

void AncientOfFireSkill1::Init(AncientOfFireGolemTower& tower) {
    OnSell();
    m_tower = &tower;
}

const AncientOfFireSkill1Data* AncientOfFireSkill1::Learnt() const {
    return m_tower ? m_tower->mySkills[1].Learnt<AncientOfFireSkill1Data>() : nullptr;
}

size_t AncientOfFireSkill1::Level() const { return size_t(m_tower->mySkills[1].level); }

// One volley at a time: two would share their count.
bool AncientOfFireSkill1::CheckSkillCondition() const {
    return Learnt() && m_tower->mySkills[1].isReady && m_count == 0;
}

void AncientOfFireSkill1::PlaySkill() {
    const auto* skill = Learnt();
    if (!skill) return;
    constexpr float kCastTime = 1;
    m_tower->Cast(*skill, kCastTime);
    SoundManager::PlaySound(skill->castClip);
    if (const BaseUnit* enemy = m_tower->FindDetectedEnemy(0))
        m_lastTarget = enemy->GetFuturePosition(skill->delay[Level()]);
    Start(CoolingDown(skill->cooldown[Level()]));
}

Routine AncientOfFireSkill1::CoolingDown(float seconds) {
    m_tower->mySkills[1].isReady = false;
    co_await Seconds(seconds);
    m_tower->mySkills[1].isReady = true;
}

void AncientOfFireSkill1::StartSpawnMeteor() {
    const auto* skill = Learnt();
    if (!skill) return;
    SoundManager::PlayMeteorFall();
    Invoke<&AncientOfFireSkill1::SpawnMeteor>(skill->delayStartSpawn[Level()]);
}

Vec3 AncientOfFireSkill1::GetStartPoint(const Vec3& destination) const {
    const auto* skill = m_tower->mySkills[1].skill->As<AncientOfFireSkill1Data>();
    const float angle = skill->angle * std::numbers::pi_v<float> / 180;
    const Vec3 way{skill->distance * std::cos(angle), skill->distance * std::sin(angle), 0};
    return destination - (destination.x >= 0 ? way : Vec3(-way.x, way.y, way.z));
}

void AncientOfFireSkill1::SpawnMeteor() {
    const auto* skill = Learnt();
    if (!skill) return;
    constexpr Vec3 kAround[] = {{0, 0, 0}, {0.5f, 0, 0}, {0.5f, 0.5f, 0}, {0, 0.5f, 0}};
    BaseUnit* enemy = m_tower->FindDetectedEnemy(m_count);
    if (enemy) m_lastTarget = enemy->GetFuturePosition(skill->delay[Level()]);
    const Vec3 destination = enemy ? m_lastTarget : m_lastTarget + kAround[size_t(m_count) % std::size(kAround)];
    if (auto* meteor = BulletSpawner::GetBullet<AncientOfFireMeteor>(BulletId::ANCIENT_OF_FIRE_SKILL_BULLET,
                                                                     GetStartPoint(destination)))
        meteor->Init(0, destination, m_tower, enemy, Bind<&AncientOfFireSkill1::OnExplosive>(this));
    if (++m_count < skill->maxLava[Level()]) Invoke<&AncientOfFireSkill1::SpawnMeteor>(skill->delay[Level()]);
    else m_count = 0;
}

void AncientOfFireSkill1::OnExplosive(const Vec3& point) {
    const auto* skill = Learnt();
    if (!skill) return;
    SoundManager::PlayGolemImpact();
    if (auto* circle = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE, point))
        circle->Init(skill->region[Level()], {.damage = skill->explosiveDamage[Level()],
                                              .type = skill->damageType[Level()],
                                              .place = point,
                                              .shooter = m_tower});
    EffectSpawner::GetEffect<LavaEffect>(EffectId::LAVA_EFFECT)
        ->Init(skill->ignitePercent[Level()], skill->slowPercent[Level()], skill->igniteTime[Level()],
               skill->lavaLifeTime[Level()], skill->region[Level()], point);
}

void AncientOfFireSkill1::OnSell() {
    StopRoutines();
    CancelInvoke();
    m_count = 0;
}
