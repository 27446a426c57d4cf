#include "combat.h"

#include "base/chance.h"
#include "base/sound/sound_manager.h"
#include "battle/battle_news.h"

REGISTER_COMPONENT(Combat)

static float Pause() { return Chance::Range(0.0f, 2.0f); }

void Combat::OnStart() {
    BattleNews::FinishGame.Add<&Combat::HandleFinishGame>(this);
    enemyAnim->FaceRight(true);
    Invoke<&Combat::SoldierAttack>(Pause());
    Invoke<&Combat::EnemyAttack>(Pause());
}

void Combat::SoldierAttack() {
    soldierAnim->SetTrigger("attack");
    Invoke<&Combat::SoldierAttack>(Pause());
}

void Combat::EnemyAttack() {
    enemyAnim->SetTrigger("attack");
    Invoke<&Combat::EnemyAttack>(Pause());
}

void Combat::Win() {
    CancelInvoke();
    soldierAnim->SetTrigger("idle");
    enemyAnim->SetTrigger("die");
    SoundManager::PlaySound(dieSound);
}

void Combat::HandleFinishGame(bool isVictory) {
    if (isVictory) Win();
}
