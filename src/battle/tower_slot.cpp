#include "tower_slot.h"

#include "battle.h"
#include "map_controller.h"
#include "picture/sprite.h"

REGISTER_COMPONENT(TowerSlot)

// The place fades for a moment, as an answer to the tap.
void TowerSlot::HandleTap() {
    constexpr float kOpacity = 0.6f, kSeconds = 0.1f;
    Tweens& tweens = Ui::Get().tweens;
    tweens.Stop(GetNode());
    tweens.AnimateNumber(GetNode(), 1, kOpacity, kSeconds, Bind<&TowerSlot::SetPictureOpacity>(this))
        .Repeat(2, true)
        .InRealTime();
    OnPressed();
}

void TowerSlot::SetPictureOpacity(float opacity) {
    if (MapController* map = Battle::Current().map)
        if (Node* picture = map->FindSlotPicture(GetNode().Position())) picture->Get<Sprite>()->opacity = opacity;
}

void TowerSlot::SetPictureVisible(bool isVisible) {
    if (MapController* map = Battle::Current().map)
        if (Node* picture = map->FindSlotPicture(GetNode().Position())) picture->SetActive(isVisible);
}
