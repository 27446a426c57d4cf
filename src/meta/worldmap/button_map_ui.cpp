#include "button_map_ui.h"

#include "world_map_controller.h"

REGISTER_COMPONENT(ButtonMapUI)

void ButtonMapUI::SetData(const MapItem* map, int completed) {
    const bool isReachable = map && (map->Id <= completed || map->RequireMapId <= completed);
    GetNode().SetActive(isReachable);
    if (!isReachable) return;
    lbIdMap->WritePlain(std::to_string(id + 1));
    const bool isNew = map->Star == 0;
    const StarType type = Info::GetStarMode(map->Star);
    Get<Image>()->sprite = listSprite[isNew ? 0 : type == StarType::CHALLENGE ? 2 : 1];
    if (newGo) newGo->SetActive(isNew);
    const int stars = Info::GetNumberStar(map->Star, type);
    for (size_t i = 0; i < ListStar.size(); ++i) {
        ListStar[i]->GetNode().SetActive(int(i) < stars);
        ListStar[i]->sprite = listSpriteStar[size_t(type)];
    }
}

void ButtonMapUI::OnClick() { GetNode().GetInParents<WorldMapController>()->OnClickBtnMap(*this); }
