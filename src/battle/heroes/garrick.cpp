#include "garrick.h"

#include "base/layer_constants.h"
#include "base/random.h"
#include "battle/enemies/base_enemy.h"
#include "battle/missiles/boomerang_bullet.h"
#include "battle/missiles/bullet_spawner.h"

REGISTER_COMPONENT(Garrick)

void Garrick::OnCreate() {
    ShootingHero::OnCreate();
    m_humanFigure = myAnim->figure;
    m_humanSounds = soundModule;
}

void Garrick::InitHero(bool isFirst) {
    isRunning = false;
    ShootingHero::InitHero(isFirst);
    SetWolf(false);
}

void Garrick::SetWolf(bool isWolf) {
    if (m_isWolf != isWolf) myAnim->SetFigure(isWolf ? wolfFigure : m_humanFigure);
    m_isWolf = isWolf;
    soundModule = isWolf ? wolfSounds : m_humanSounds;
    UpdateAttackAnimationSpeed();
    shootingRange->GetNode().SetActive(!isWolf);
}

void Garrick::Transform() {
    SetWolf(!m_isWolf);
    if (m_isWolf) {
        PursueLastTarget();
        attackRange.Multiply(this, 0);
    } else {
        attackRange.RemoveModifier(this);
    }
    m_lastRangedTarget = nullptr;
}

void Garrick::PursueLastTarget() {
    BaseEnemy* enemy = m_lastRangedTarget ? m_lastRangedTarget->As<BaseEnemy>() : nullptr;
    if (!enemy || enemy->isDead) return;
    movementModule->idleTime = 0;
    if (!CanPursue(*enemy)) return;
    canAcquireTarget = isShooting = false;
    Move(AttackPositionFor(*enemy), PathType::STRAIGHT);
    Engage(*enemy);  // unless another unit blocks the enemy, it stops and waits for Garrick
}

void Garrick::StartMeleeAttack() {
    if (!m_isWolf) return ShootingHero::StartMeleeAttack();
    static const std::string clips[] = {"attack_claw", "attack_claw1", "attack_bite"};
    SetAnimation(clips[Random::Range(0, int(std::size(clips)))]);
}

// The wolf has clips of its own: "skill1" becomes "skill1_wolf" if that exists.
void Garrick::SetAnimation(const std::string& name) {
    const std::string wolfClip = name + "_wolf";
    if (isRunning && name == "move0") ShootingHero::SetAnimation("run");
    else ShootingHero::SetAnimation(m_isWolf && myAnim->HasClip(wolfClip) ? wolfClip : name);
}

void Garrick::ShowHitEffect(int effect) {
    if (BaseUnit* enemy = target) Effect::Show(effect, enemy->Position()).SetFacingRight(IsFacingRight());
}

void Garrick::Claw() {
    ShowHitEffect(clawEffect);
    Attack();
}

void Garrick::Bite() {
    ShowHitEffect(biteEffect);
    BaseUnit::Attack();
    biteSound.Play();
    onHeroAttackHit.Raise();
}

void Garrick::Shoot(BaseUnit& enemy) {
    m_lastRangedTarget = &enemy;
    BoomerangBullet* axe = BulletSpawner::GetBullet<BoomerangBullet>(missile, FirePoint());
    if (!axe) return;
    const Vec3 hand = FirePoint();
    // Parallel to the ground. If it rose to the body of a tall enemy, it would miss the collider at the feet.
    const Vec2 offset = enemy.GetFuturePosition(flightTime / 2) - Position();
    const float length = std::max(offset.Length(), 1e-5f);
    axe->Init(axe->Get<Collider>()->Radius(), flightTime, hand, Bind<&Garrick::OnHitEnemy>(this), {},
              LayerConstants::ENEMY_ONLY);
    axe->StartFlight(Vec2(hand) + offset * (axeDistance / length), GetNode(), flightTime);
}

void Garrick::OnHitEnemy(BaseUnit* unit) {
    if (!unit || unit->isDead) return;
    axeSound.Play();
    LaunchAttack({RollRangedDamage(), DamageType::PHYSICS, AttackType::RANGED, this, unit});
    onHeroAttackHit.Raise();
    Effect::Show(axeEffect, unit->DrawnEffectPoint());
}
