#include "tower_slot.h"

#include "battle.h"
#include "map_controller.h"

REGISTER_COMPONENT(TowerSlot)

void TowerSlot::SetPictureVisible(bool isVisible) {
    if (MapController* map = Battle::Current().map)
        if (Node* picture = map->FindSlotPicture(GetNode().Position())) picture->SetActive(isVisible);
}
