#include "last_guest.h"

#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/event_manager.h"
#include "battle/game_controller.h"
#include "battle/map_controller.h"

REGISTER_COMPONENT(LastGuest)

// The game must not think that nobody else will come.
void LastGuest::OnUpdate() {
    GameController& game = *GameController::Instance;
    if (!m_isAwaited || GameController::IsEndGame()) return;
    if (game.lastEnemy) {
        game.SetLastEnemy(false);
        m_isLastWave = true;
        Invoke<&LastGuest::Appear>(longestDelay);
    }
    if (m_isLastWave && game.activeEnemy < 1) {
        m_isLastWave = false;
        Invoke<&LastGuest::Appear>(delay);
    }
}

void LastGuest::Appear() {
    if (!std::exchange(m_isAwaited, false) || GameController::IsEndGame()) return;
    if (BaseEnemy* guest = EnemySpawner::Instance->GetEnemy(enemy)) {
        guest->Init(MapController::Instance->GetWayPoint(gate, LANE::MID));
        guest->gate = gate;
        EventManager::OnNewEnemySpawned(guest);
        GameController::Instance->SetLastEnemy(true);
        return;
    }
    GameController::Instance->UpdateUI(true);
}
