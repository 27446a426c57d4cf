#include "tower_point_controller.h"

#include "battle.h"
#include "battle/towers/tower_spawner.h"
#include "map_controller.h"

REGISTER_COMPONENT(TowerPointController)

void TowerPointController::RemovePreview() {
    if (!myTower || myTower->IsBuilt()) return;
    TowerSpawner::PushTower(myTower);
    myTower = nullptr;
}

void TowerPointController::SetPictureVisible(bool isVisible) {
    if (MapController* map = Battle::Now().map)
        if (Node* picture = map->SlotPicture(GetNode().Position())) picture->SetActive(isVisible);
}
