#include "mortimer.h"

REGISTER_COMPONENT(Mortimer)

void Mortimer::Attack() {
    const float damage = GetDamageRandom();
    if (BaseUnit* enemy = target; enemy && damage > 0)
        EventAttack({damage, damageType, AttackType::MELEE, this, enemy});
    PlayAttackSound();
    onHeroDealDamageAttack.Raise();
}

void Mortimer::Move(const Vec3& position, HeroMoveType type) {
    m_move.Stop();
    if (!myAnim->IsTag("skill")) return BaseHero::Move(position, type);
    movementModule->StopMoveIgnoreCallback();
    movementModule->SetNextPoint(position);
    movementModule->timeRallyCurrent = 0;
    SetState(HeroState::MOVE);  // which also ends a spell that would last
    m_move = Start(MovingAfterSpell(position, type));
}

Routine Mortimer::MovingAfterSpell(Vec3 position, HeroMoveType type) {
    co_await Until([this] { return !myAnim->IsTag("skill"); });
    if (myState == HeroState::MOVE) BaseHero::Move(position, type);
}
