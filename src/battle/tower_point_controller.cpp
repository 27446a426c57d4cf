#include "tower_point_controller.h"

#include "battle.h"
#include "map_controller.h"

REGISTER_COMPONENT(TowerPointController)

void TowerPointController::SetPictureVisible(bool isVisible) {
    if (MapController* map = Battle::Now().map)
        if (Node* picture = map->SlotPicture(GetNode().Position())) picture->SetActive(isVisible);
}
