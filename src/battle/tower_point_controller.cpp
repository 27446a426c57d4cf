#include "tower_point_controller.h"

#include "battle/towers/base_tower.h"
#include "hud/tower_option.h"
#include "map_controller.h"

REGISTER_COMPONENT(TowerPointController)

void TowerPointController::OnPressed() {
    TowerOption* ring = TowerOption::Instance;
    if (!ring || UIManager::Instance->isLock) return;
    // The old place must be left before the ring belongs to this one.
    UIManager::Instance->CloseCurrentUI(false);
    ring->tpc = this;
    UIManager::Instance->TryOpenUI(*ring);
}

void TowerPointController::SetPictureVisible(bool isVisible) {
    if (MapController* map = MapController::Instance)
        if (Node* picture = map->SlotPicture(GetNode().Position())) picture->SetActive(isVisible);
}
