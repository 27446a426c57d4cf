#include "mock_fight.h"

#include "base/random.h"
#include "battle/battle_events.h"

REGISTER_COMPONENT(MockFight)

static float RandomPause() { return Random::Range(0.0f, 2.0f); }

void MockFight::OnStart() {
    BattleEvents::FinishGame.Add<&MockFight::HandleFinishGame>(this);
    enemyAnim->SetFacingRight(true);
    Invoke<&MockFight::SoldierAttack>(RandomPause());
    Invoke<&MockFight::EnemyAttack>(RandomPause());
}

void MockFight::SoldierAttack() {
    soldierAnim->SetTrigger("attack");
    Invoke<&MockFight::SoldierAttack>(RandomPause());
}

void MockFight::EnemyAttack() {
    enemyAnim->SetTrigger("attack");
    Invoke<&MockFight::EnemyAttack>(RandomPause());
}

void MockFight::Win() {
    CancelInvoke();
    soldierAnim->SetTrigger("idle");
    enemyAnim->SetTrigger("die");
    dieSound.Play();
}

void MockFight::HandleFinishGame(bool isVictory) {
    if (isVictory) Win();
}
