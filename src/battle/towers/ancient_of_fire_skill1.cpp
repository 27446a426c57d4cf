#include "ancient_of_fire_skill1.h"

#include "ancient_of_fire_data.h"
#include "ancient_of_fire_golem_tower.h"
#include "battle/effects/effect_spawner.h"
#include "battle/missiles/areas/ancient_of_fire_meteor.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/lava_effect.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(AncientOfFireSkill1)

void AncientOfFireSkill1::Init(AncientOfFireGolemTower& tower) {
    Reset();
    m_tower = &tower;
}

const AncientOfFireSkill1Data* AncientOfFireSkill1::FindSkillData() const {
    return m_tower ? m_tower->mySkills[1].FindUnlocked<AncientOfFireSkill1Data>() : nullptr;
}

size_t AncientOfFireSkill1::Level() const { return size_t(m_tower->mySkills[1].level); }

// Only one volley at a time, since m_meteorCount counts a single one.
bool AncientOfFireSkill1::CanPlay() const {
    return FindSkillData() && m_tower->mySkills[1].isReady && m_meteorCount == 0;
}

void AncientOfFireSkill1::PlaySkill() {
    const auto* skill = FindSkillData();
    if (!skill) return;
    constexpr float kCastTime = 1;
    m_tower->Cast(*skill, kCastTime);
    skill->castSound.Play();
    if (const BaseUnit* enemy = m_tower->FindDetectedEnemy(0))
        m_lastTarget = enemy->GetFuturePosition(skill->meteorInterval[Level()]);
    Start(CoolingDown(skill->cooldown[Level()]));
}

Routine AncientOfFireSkill1::CoolingDown(float seconds) {
    m_tower->mySkills[1].isReady = false;
    co_await Seconds(seconds);
    m_tower->mySkills[1].isReady = true;
}

void AncientOfFireSkill1::StartMeteors() {
    const auto* skill = FindSkillData();
    if (!skill) return;
    skill->fallSound.Play();
    Invoke<&AncientOfFireSkill1::SpawnMeteor>(skill->firstMeteorDelay[Level()]);
}

Vec3 AncientOfFireSkill1::MeteorStart(const Vec3& destination) const {
    const auto* skill = m_tower->mySkills[1].skill->As<AncientOfFireSkill1Data>();
    const float angle = skill->fallAngle * std::numbers::pi_v<float> / 180;
    const Vec3 offset{skill->fallDistance * std::cos(angle), skill->fallDistance * std::sin(angle), 0};
    return destination - (destination.x >= 0 ? offset : Vec3(-offset.x, offset.y, offset.z));
}

void AncientOfFireSkill1::SpawnMeteor() {
    const auto* skill = FindSkillData();
    if (!skill) return;
    constexpr Vec3 kOffsets[] = {{0, 0, 0}, {0.5f, 0, 0}, {0.5f, 0.5f, 0}, {0, 0.5f, 0}};
    BaseUnit* enemy = m_tower->FindDetectedEnemy(m_meteorCount);
    if (enemy) m_lastTarget = enemy->GetFuturePosition(skill->meteorInterval[Level()]);
    const Vec3 destination =
        enemy ? m_lastTarget : m_lastTarget + kOffsets[size_t(m_meteorCount) % std::size(kOffsets)];
    if (auto* meteor = BulletSpawner::GetBullet<AncientOfFireMeteor>(BulletId::ANCIENT_OF_FIRE_SKILL_BULLET,
                                                                     MeteorStart(destination)))
        meteor->Init(0, destination, m_tower, enemy, Bind<&AncientOfFireSkill1::OnMeteorLanded>(this));
    ++m_meteorCount;
    if (m_meteorCount < skill->meteorCount[Level()])
        Invoke<&AncientOfFireSkill1::SpawnMeteor>(skill->meteorInterval[Level()]);
    else m_meteorCount = 0;
}

void AncientOfFireSkill1::OnMeteorLanded(const Vec3& point) {
    const auto* skill = FindSkillData();
    if (!skill) return;
    if (auto* circle = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE, point))
        circle->Init(skill->radius[Level()], {.damage = skill->explosionDamage[Level()],
                                              .type = skill->damageType[Level()],
                                              .position = point,
                                              .shooter = m_tower});
    EffectSpawner::GetEffect<LavaEffect>(EffectId::LAVA_EFFECT)
        ->Init(skill->igniteFraction[Level()], skill->slowFraction[Level()], skill->igniteTime[Level()],
               skill->lavaLifeTime[Level()], skill->radius[Level()], point);
}

void AncientOfFireSkill1::Reset() {
    StopRoutines();
    CancelInvoke();
    m_meteorCount = 0;
}
