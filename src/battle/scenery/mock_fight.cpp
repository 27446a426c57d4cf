#include "mock_fight.h"

#include "base/chance.h"
#include "base/sound/sound_manager.h"
#include "battle/battle_news.h"

REGISTER_COMPONENT(MockFight)

static float Pause() { return Chance::Range(0.0f, 2.0f); }

void MockFight::OnStart() {
    BattleNews::FinishGame.Add<&MockFight::HandleFinishGame>(this);
    enemyAnim->FaceRight(true);
    Invoke<&MockFight::SoldierAttack>(Pause());
    Invoke<&MockFight::EnemyAttack>(Pause());
}

void MockFight::SoldierAttack() {
    soldierAnim->SetTrigger("attack");
    Invoke<&MockFight::SoldierAttack>(Pause());
}

void MockFight::EnemyAttack() {
    enemyAnim->SetTrigger("attack");
    Invoke<&MockFight::EnemyAttack>(Pause());
}

void MockFight::Swing() { SoundManager::PlayBarrackCast(); }

void MockFight::Win() {
    CancelInvoke();
    soldierAnim->SetTrigger("idle");
    enemyAnim->SetTrigger("die");
    SoundManager::PlaySound(dieSound);
}

void MockFight::HandleFinishGame(bool isVictory) {
    if (isVictory) Win();
}
