#include "griffin.h"

#include "base/random.h"
#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/map_controller.h"
#include "battle/statuses/afflict.h"
#include "battle/units/health_bar_module.h"
#include "ids/effect_id.h"
#include "picture/map_layout.h"

REGISTER_COMPONENT(Griffin)

constexpr float kJumpTime = 1.5f;

void Griffin::OnCreate() { m_anim = Get<UnitAnimation>(); }

void Griffin::OnStart() {
    m_home = GetNode().Position();
    const int interval = Random::Range(5, 10), delay = Random::Range(5, 10);
    InvokeRepeating<&Griffin::Fidget>(float(delay), float(interval));
    // The griffin's own perch is hidden in flight. This copy replaces it meanwhile.
    Node& perch = Node::Make("Perch", GetNode().Parent());
    perch.SetPosition(GetNode().Position());
    m_perch = &perch.Add<Animator>();
    m_perch->startClip = "away";
    m_perch->SetFigure(m_anim->figure);
    perch.SetActive(false);
}

void Griffin::Fidget() {
    if (m_state == State::IDLE) m_anim->Play("idle1");
}

static bool IsOnField(const BaseUnit& unit) {
    constexpr float kMargin = 0.4f;
    const MapController* map = Battle::Current().map;
    const Vec2 at = unit.Position(), halfSize = map ? map->Layout().size * 0.5f : Vec2{1e9f, 1e9f};
    return std::abs(at.x) < halfSize.x - kMargin && std::abs(at.y) < halfSize.y - kMargin;
}

void Griffin::OnContactBegin(Collider& other) {
    BaseEnemy* enemy = other.Get<BaseEnemy>();
    if (!m_canAttack || !enemy || enemy->isDead || enemy->IsType(UnitType::BOSS) || enemy->IsType(UnitType::FLY))
        return;
    if (IsOnField(*enemy)) Catch(*enemy);
    else m_approaching.push_back(enemy);
}

void Griffin::OnContactEnd(Collider& other) { std::erase(m_approaching, other.Get<BaseEnemy>()); }

void Griffin::Catch(BaseEnemy& enemy) {
    constexpr float kJumpDelay = 0.8f, kForever = 1000;
    m_canAttack = false;
    m_prey = &enemy;
    m_approaching.clear();
    enemy.CancelCombat();
    enemy.SetDetectable(false);  // no other unit may attack the prey
    enemy.lane = nullptr;
    enemy.RemoveAllEffects();
    Afflict::Stun(enemy, kForever);
    if (enemy.healthBarModule) enemy.healthBarModule->Hide();
    SoundManager::PlaySound(cry);
    Invoke<&Griffin::Jump>(kJumpDelay);
}

void Griffin::Jump() {
    if (!m_prey || m_prey->isDead) return EndCooldown();
    m_from = GetNode().Position();
    m_to = m_prey->EffectHeadPoint() - Vec3(preyPoint);
    m_jumpTime = 0;
    m_state = State::JUMP;
    m_perch->GetNode().SetActive(true);
    m_anim->SetFacingRight(m_to.x > m_from.x);
    m_anim->Play("move");
}

void Griffin::Seize() {
    m_state = State::FLY;
    m_anim->Play("carry");
    const StatusEffect* stun = m_prey ? m_prey->FindEffect(EffectId::STUN) : nullptr;
    if (stun && stun->Picture()) stun->Picture()->End();  // no stars above the prey in the air
}

void Griffin::UpdateManually() {
    for (BaseEnemy* enemy : m_approaching)
        if (enemy && !enemy->isDead && m_canAttack && IsOnField(*enemy)) {
            Catch(*enemy);
            break;
        }
    switch (m_state) {
        case State::IDLE:
            return;
        case State::JUMP: {
            constexpr float kHeight = 1.2f, kAttackTime = 1;
            const float before = std::exchange(m_jumpTime, m_jumpTime + World::Get().clock.delta);
            if (before < kAttackTime && m_jumpTime >= kAttackTime) m_anim->Play("attack");
            const float progress = std::min(m_jumpTime / kJumpTime, 1.f);
            GetNode().SetPosition(m_from + (m_to - m_from) * progress +
                                  Vec2{0, 4 * kHeight * progress * (1 - progress)});
            if (progress >= 1) Seize();
            return;
        }
        case State::FLY:
            if (FlyTo(flyOutPoint)) KillPrey();
            else Carry();
            return;
        case State::RETURN:
            if (FlyTo(m_home)) Land();
    }
}

void Griffin::Carry() {
    if (BaseEnemy* prey = m_prey)
        prey->GetNode().SetPosition(GetNode().Position() + Vec3(preyPoint) - prey->effectHeadPoint);
}

bool Griffin::FlyTo(Vec2 place) {
    const Vec2 now = GetNode().Position(), path = place - now;
    const float step = flySpeed * World::Get().clock.delta, distance = path.Length();
    if (distance <= step) return true;
    m_anim->SetFacingRight(path.x > 0);
    GetNode().SetPosition(now + path * (step / distance));
    return false;
}

void Griffin::KillPrey() {
    if (BaseEnemy* prey = m_prey)
        prey->ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::DAMAGE_OVER_TIME});
    m_prey = nullptr;
    m_state = State::RETURN;
    Invoke<&Griffin::EndCooldown>(cooldown);
}

void Griffin::Land() {
    GetNode().SetPosition(m_home);
    m_perch->GetNode().SetActive(false);
    m_state = State::IDLE;
    m_anim->Play("idle");
}
