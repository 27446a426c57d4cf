#include "mortimer.h"

REGISTER_COMPONENT(Mortimer)

void Mortimer::Attack() {
    const float damage = RollDamage();
    if (BaseUnit* enemy = target; enemy && damage > 0)
        LaunchAttack({damage, damageType, AttackType::MELEE, this, enemy});
    PlayAttackSound();
    onHeroAttackHit.Raise();
}

void Mortimer::Move(const Vec3& position, PathType type) {
    m_delayedMove.Stop();
    if (!myAnim->IsTag("skill")) return BaseHero::Move(position, type);
    movementModule->CancelMove();
    movementModule->SetDestination(position);
    movementModule->idleTime = 0;
    SetState(HeroState::MOVE);  // also ends a channelled skill
    m_delayedMove = Start(MovingAfterSpell(position, type));
}

Routine Mortimer::MovingAfterSpell(Vec3 position, PathType type) {
    co_await Until([this] { return !myAnim->IsTag("skill"); });
    if (myState == HeroState::MOVE) BaseHero::Move(position, type);
}
