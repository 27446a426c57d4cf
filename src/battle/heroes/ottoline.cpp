#include "ottoline.h"

#include "battle/ground_position.h"

REGISTER_COMPONENT(Ottoline)

bool Ottoline::IsTeleporting() const {
    return myState == HeroState::MOVE && (myAnim->CurrentClip() == "vanish" || myAnim->CurrentClip() == "appear");
}

void Ottoline::Init() {
    ShootingHero::Init();
    isLastChargeSpent = m_isVoiceMuted = m_channelsOnArrival = false;
}

void Ottoline::UpdateManually() {
    ShootingHero::UpdateManually();
    const bool isMoving = myState == HeroState::MOVE || myAnim->IsTag("move");
    if (m_channelsOnArrival && !isMoving && !isDead && !IsStunned()) StartChannelling();
}

void Ottoline::Move(const Vec3& position, PathType type) {
    const bool isFar = Vec2(position - Position()).Length() > movementModule->fastMoveDistance;
    const bool isLeaving = myAnim->CurrentClip() == "vanish";
    if ((!isFar && !isLeaving) || !movementModule->CanMove()) return ShootingHero::Move(position, type);
    movementModule->CancelMove();
    movementModule->SetDestination(position);
    movementModule->Face(position);
    movementModule->idleTime = 0;
    SetState(HeroState::MOVE);
    if (isLeaving) return;
    Effect::Show(teleportEffect, Position());
    SetAnimation("vanish");
}

void Ottoline::Teleport() {
    if (!IsTeleporting()) return;
    GetNode().SetPosition(movementModule->destination);
    Effect::Show(teleportEffect, Position());
    teleportSound.Play();
    SetAnimation("appear");
}

void Ottoline::EndTeleport() {
    if (IsTeleporting()) HandleOnMoveComplete(Position());
}

void Ottoline::CancelCombat() {
    ShootingHero::CancelCombat();
    if (!myAnim->IsTag("skill0")) return;
    SetAnimation("skill0_end");
    SetAnimation("idle0");  // begins when skill0_end is over
}

void Ottoline::Stun(float time) {
    if (IsTeleporting()) myAnim->Play("idle");  // or she would still vanish after the stun, and go nowhere
    ShootingHero::Stun(time);
}

void Ottoline::OrderSkill(const Vec3& place) {
    m_channelsOnArrival = false;
    if (!IsTeleporting() || !skillModule.canCast || !skillModule.IsInSkillRange(Position(), place))
        return ShootingHero::OrderSkill(place);
    skillModule.targetPosition = GroundPosition(place);
    skillModule.hasPendingSkill = true;
    canAttack = false;
}

// ---- The player's skill, which Ottoline channels while the player aims

void Ottoline::StartAiming() {
    canAttack = false;
    m_channelsOnArrival = myAnim->IsTag("move");
    if (!m_channelsOnArrival) StartChannelling();
}

void Ottoline::StartChannelling() {
    m_channelsOnArrival = false;
    if (!myAnim->IsTag("skill0")) {
        CancelCombat();
        SetAnimation("channel");
    } else {
        myAnim->QueueLoop("channel");  // after the throw
    }
    canAttack = false;
    SetState(HeroState::SKILL);
    constexpr float kVoiceInterval = 10;
    if (m_isVoiceMuted) return;
    m_isVoiceMuted = true;
    Invoke<&Ottoline::UnmuteVoice>(kVoiceInterval);
    PlaySound(SoundType::VOICE_SKILL0);
}

void Ottoline::CancelAiming() {
    skillModule.hasPendingSkill = m_channelsOnArrival = false;
    if (myState != HeroState::MOVE) CancelCombat();
    m_isVoiceMuted = false;
}

void Ottoline::OnLastChargeSpent() {
    isLastChargeSpent = true;
    m_isVoiceMuted = false;
}
