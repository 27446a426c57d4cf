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
    BattleEvents::FinishGame.Remove<&MockFight::HandleFinishGame>(this);
    CancelInvoke();
    soldierAnim->SetTrigger("idle");
    enemyAnim->SetTrigger("die");
    dieSound.Play();
}

void MockFight::Rest() {
    soldierAnim->SetTrigger("die");
    Invoke<&MockFight::Vanish>(3);
}

void MockFight::Vanish() { Ui::Get().tweens.AnimateNumber(GetNode(), 1, 0, 0.5f, Bind<&MockFight::SetOpacity>(this)); }

void MockFight::SetOpacity(float opacity) {
    soldierAnim->opacity = enemyAnim->opacity = opacity;
    if (opacity <= 0) GetNode().SetActive(false);
}

void MockFight::HandleFinishGame(bool isVictory) {
    if (isVictory) Win();
}
