#include "tower_point_controller.h"

#include "battle/map_controller.h"

REGISTER_COMPONENT(TowerPointController)

void TowerPointController::OnPressed() {}

void TowerPointController::SetPictureVisible(bool isVisible) {
    if (MapController* map = MapController::Instance)
        if (Node* picture = map->SlotPicture(GetNode().Position())) picture->SetActive(isVisible);
}
