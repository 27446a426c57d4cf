#include "garrick.h"

#include "base/chance.h"
#include "base/layer_constants.h"
#include "battle/enemies/base_enemy.h"
#include "battle/missiles/boomerang_bullet.h"
#include "battle/missiles/bullet_spawner.h"

REGISTER_COMPONENT(Garrick)

void Garrick::OnCreate() {
    ShootingHero::OnCreate();
    m_ownFigure = myAnim->figure;
    m_ownSounds = soundModule;
}

void Garrick::InitHero(bool isFirst) {
    isRun = false;
    ShootingHero::InitHero(isFirst);
    SetForm(GarrickState::HUMAN);
}

void Garrick::SetForm(GarrickState state) {
    const bool isHuman = state == GarrickState::HUMAN;
    if (m_state != state) myAnim->SetFigure(isHuman ? m_ownFigure : wolfFigure);
    m_state = state;
    soundModule = isHuman ? m_ownSounds : wolfSounds;
    UpdateAttackAnimationSpeed();
    myDetectRange->GetNode().SetActive(isHuman);
}

void Garrick::Transform() {
    const bool becomesWolf = m_state == GarrickState::HUMAN;
    SetForm(becomesWolf ? GarrickState::WOLFMAN : GarrickState::HUMAN);
    if (becomesWolf) {
        GoForLastTarget();
        attackRange.Multiply(this, 0);
    } else {
        attackRange.End(this);
    }
    m_lastRangedTarget = nullptr;
}

void Garrick::GoForLastTarget() {
    BaseEnemy* enemy = m_lastRangedTarget ? m_lastRangedTarget->As<BaseEnemy>() : nullptr;
    if (!enemy || enemy->isDead) return;
    movementModule->timeRallyCurrent = 0;
    if (!CanGoFor(*enemy)) return;
    canListenAttack = isShooting = false;
    Move(PlaceBy(*enemy), HeroMoveType::STRAIGHT);
    Engage(*enemy);  // held by nobody, it waits for him from now on, until he is sent elsewhere
}

void Garrick::StartMeleeAttack() {
    if (m_state == GarrickState::HUMAN) return ShootingHero::StartMeleeAttack();
    static const std::string blows[] = {"attack_claw", "attack_claw1", "attack_bite"};
    SetTriggerAnim(blows[Chance::Range(0, int(std::size(blows)))]);
}

// The wolf does the same things in his own time: "skill1" of the man is his "skill1_wolf".
void Garrick::SetTriggerAnim(const std::string& name) {
    const std::string asWolf = name + "_wolf";
    if (isRun && name == "move0") ShootingHero::SetTriggerAnim("run");
    else ShootingHero::SetTriggerAnim(m_state == GarrickState::WOLFMAN && myAnim->Has(asWolf) ? asWolf : name);
}

void Garrick::ShowBlow(int effect) {
    if (BaseUnit* enemy = target) Effect::Show(effect, enemy->Position()).FaceRight(IsFacingRight());
}

void Garrick::Claw() {
    ShowBlow(clawEffect);
    Attack();
}

void Garrick::Bite() {
    ShowBlow(biteEffect);
    BaseUnit::Attack();
    biteSound.Play();
    onHeroDealDamageAttack.Raise();
}

void Garrick::Shoot(BaseUnit& enemy) {
    m_lastRangedTarget = &enemy;
    BoomerangBullet* axe = BulletSpawner::GetBullet<BoomerangBullet>(missile, FirePoint());
    if (!axe) return;
    const Vec3 hand = FirePoint();
    const Vec2 way = enemy.GetEffectPointFuturePosition(timeFly / 2) - hand;
    const float length = std::max(way.Length(), 1e-5f);
    axe->Init(axe->Get<Collider>()->Radius(), timeFly, hand, Bind<&Garrick::OnHitEnemy>(this), {},
              LayerConstants::ENEMY_ONLY);
    axe->InitAnimation(Vec2(hand) + way * (axeDistance / length), GetNode(), timeFly);
}

void Garrick::OnHitEnemy(BaseUnit* unit) {
    if (!unit || unit->isDead) return;
    axeSound.Play();
    EventAttack({RandomRangedDamage(), DamageType::PHYSICS, AttackType::RANGED, this, unit});
    onHeroDealDamageAttack.Raise();
    Effect::Show(axeEffect, unit->SeenPoint());
}
