#include "hero_item_ui.h"

#include "frame/path_utils.h"
#include "hero_scene.h"
#include "profile/hero_item.h"

REGISTER_COMPONENT(HeroItemUI)

void HeroItemUI::SetData(HeroItem& hero, bool isSelected) {
    id = hero.Id;
    img->sprite = PathUtils::HeroIcon(id, hero.GetSkinSelectedId());
    img->grey = !hero.IsUnlock();
    lbLevel->WritePlain(std::to_string(hero.Level));
    lockGo->SetActive(!hero.IsUnlock());
    selectGo->SetActive(isSelected);
    badgeGo->SetActive(hero.GetPointSkill() > 0);
}

void HeroItemUI::OnClick() { GetNode().GetInParents<HeroScene>()->OnSelect(id); }
