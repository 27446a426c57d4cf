#include "new_enemy_controller.h"

#include "battle/event_manager.h"
#include "design_data/config_statics.h"
#include "frame/ss_scene_manager.h"
#include "new_enemy_item_ui.h"
#include "profile/base_user.h"
#include "profile/guide.h"
#include "units/enemies/base_enemy.h"

REGISTER_COMPONENT(NewEnemyController)

void NewEnemyController::OnCreate() {
    EventManager::NewEnemySpawned.Add<&NewEnemyController::HandleNewEnemySpawned>(this);
    EventManager::StartGame.Add<&NewEnemyController::HandleStartGame>(this);
    HandleStartGame();
}

void NewEnemyController::HandleStartGame() {
    m_enemies.clear(), m_waiting.clear();
    for (NewEnemyItemUI* place : listEnemyUI) place->GetNode().SetActive(false);
    for (const UnitItem& enemy : Profile<Guide>().Enemies)
        if (!enemy.Unlock) m_enemies.insert(enemy.Id);
    for (const int id : ConfigStatics::enemyIgnoreGuide) m_enemies.erase(id);
}

void NewEnemyController::HandleNewEnemySpawned(BaseEnemy* enemy) {
    if (!enemy || !m_enemies.erase(enemy->id)) return;
    m_waiting.push_back(enemy->id);
    ShowNext();
}

void NewEnemyController::ShowNext() {
    for (NewEnemyItemUI* place : listEnemyUI) {
        if (m_waiting.empty()) return;
        if (place->GetNode().IsActiveSelf()) continue;
        place->SetData(m_waiting.front(), Bind<&NewEnemyController::HandleOnHide>(this));
        m_waiting.pop_front();
    }
}

void NewEnemyController::HandleOnHide(bool isShowPopup, int enemyId) {
    if (isShowPopup) SSSceneManager::Instance().PopUp("NewEnemyScene", enemyId);
    ShowNext();
}
