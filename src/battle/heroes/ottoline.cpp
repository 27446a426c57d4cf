#include "ottoline.h"

#include "base/sound/sound_manager.h"
#include "battle/on_ground.h"

REGISTER_COMPONENT(Ottoline)

bool Ottoline::IsTeleporting() const {
    return myState == HeroState::MOVE && (myAnim->Current() == "vanish" || myAnim->Current() == "appear");
}

void Ottoline::Init() {
    ShootingHero::Init();
    isLastChargeSpent = m_isQuiet = m_readsOnArrival = false;
}

void Ottoline::UpdateManually() {
    ShootingHero::UpdateManually();
    const bool isOnHerWay = myState == HeroState::MOVE || myAnim->IsTag("move");
    if (m_readsOnArrival && !isOnHerWay && !isDead && !IsStun()) Read();
}

void Ottoline::Move(const Vec3& position, HeroMoveType type) {
    const bool isFar = Vec2(position - Position()).Length() > movementModule->limitMoveFast;
    const bool isLeaving = myAnim->Current() == "vanish";
    if ((!isFar && !isLeaving) || !movementModule->CheckCanMove()) return ShootingHero::Move(position, type);
    movementModule->StopMoveIgnoreCallback();
    movementModule->SetNextPoint(position);
    movementModule->UpdateDirection(position);
    movementModule->timeRallyCurrent = 0;
    SetState(HeroState::MOVE);
    if (isLeaving) return;
    Effect::Show(teleportEffect, Position());
    SetTriggerAnim("vanish");
}

void Ottoline::StepOut() {
    if (!IsTeleporting()) return;
    GetNode().SetPosition(movementModule->nextPoint);
    Effect::Show(teleportEffect, Position());
    SoundManager::PlayMageImpact();
    SetTriggerAnim("appear");
}

void Ottoline::Arrive() {
    if (IsTeleporting()) HandleOnMoveComplete(Position());
}

void Ottoline::OnCancelCombat() {
    ShootingHero::OnCancelCombat();
    if (!myAnim->IsTag("skill0")) return;
    SetTriggerAnim("skill0_end");
    SetTriggerAnim("idle0");  // after it
}

void Ottoline::Skill(const Vec3& place) {
    m_readsOnArrival = false;
    if (!IsTeleporting() || !skillModule.canSkill || !skillModule.CheckUseSkillInRange(Position(), place))
        return ShootingHero::Skill(place);
    skillModule.nextPoint = OnGround(place);
    skillModule.skillActiveReady = true;
    canAttack = false;
}

// ---- The skill that lasts while it is aimed

void Ottoline::SelectSkillHero() {
    canAttack = false;
    m_readsOnArrival = myAnim->IsTag("move");
    if (!m_readsOnArrival) Read();
}

void Ottoline::Read() {
    m_readsOnArrival = false;
    if (!myAnim->IsTag("skill0")) {
        OnCancelCombat();
        SetTriggerAnim("channel");
    }
    canAttack = false;
    SetState(HeroState::SKILL);
    constexpr float kQuiet = 10;
    if (std::exchange(m_isQuiet, true)) return;
    Invoke<&Ottoline::SpeakAgain>(kQuiet);
    PlaySound(SoundType::VOICE_SKILL0);
}

void Ottoline::CancelSelectSkillHero() {
    skillModule.skillActiveReady = m_readsOnArrival = false;
    if (myState != HeroState::MOVE) OnCancelCombat();
    m_isQuiet = false;
}

void Ottoline::OnLastChargeSpent() {
    isLastChargeSpent = true;
    m_isQuiet = false;
}
